using Engine;

namespace Brix.IdleGame;

/// <summary>Builds the model of a figure: for the world, or over a figure of the interface.</summary>
public static class ModelTemplate
{
    public const string Chest = "chest", Top = "top";

    /// <summary>The game's words for the slots of figures.</summary>
    private static readonly (string Name, string Slot)[] skins =
        [("무기", "weapon"), ("방패", "shield"), ("투구", "helmet"), ("망토", "cloak"), ("코스튬", "costume")];

    /// <summary>Those that a figure may lack come out of its chest.</summary>
    private static readonly (string Name, string Point)[] sockets =
        [("무기", "weapon"), ("방패", "shield"), ("투구", "helmet"), (Chest, Chest), (Top, Top)];

    /// <summary>
    /// Makes an object the model. It may be turned: the figure below it stays upright and mirrors instead.
    /// </summary>
    public static Model Build(SceneObject root, string figure, float scale)
    {
        SceneObject body = new("Figure", root);
        body.Transform.LocalScale = new(scale);
        FigureRenderer renderer = body.Add<FigureRenderer>(f => f.Figure = figure);
        Puppet puppet = renderer.Puppet;
        body.Add<Upright>();
        body.Add<MotionPlayer>(player =>
        {
            // In battle steps, or the frame rate would decide how often it strikes.
            player.InSteps = true;
            player.Blend = Puppet.Blend;
            foreach (Motion motion in puppet.Motions()) player.Include(motion);
        });
        body.Add<IdleGameAnimation>(player =>
        {
            SceneEvent recovered = new();
            recovered.Bind(() => player.Play(Clips.Idle));
            player.finishEvents = [new("hurt", recovered)];
        });

        FigureSockets points = body.Add(new FigureSockets { Puppet = puppet });
        root.Add<MaterialEffectOwner>(effects => effects.targets = [renderer]);
        return root.Add(new Model { Puppet = puppet }, model =>
        {
            foreach ((string name, string point) in sockets)
                model.Sockets.Add(new(name,
                    points.Follow(name, puppet.Data.Sockets.ContainsKey(point) ? point : Chest)));
            Dress(model, name => body.Find(name) ?? new(name, body));
        });
    }

    /// <summary>Gives a figure of the interface its skins, so that it is dressed like one of the world.</summary>
    public static Model Over(FigureImage image) =>
        image.Object.Add(new Model { Puppet = image.Puppet }, model => Dress(model, name => new(name, image.Object)));

    private static void Dress(Model model, Func<string, SceneObject> holder)
    {
        foreach ((string name, string slot) in skins)
        {
            if (!model.Puppet.Data.Parts.Any(part => part.Slot == slot)) continue;
            model.Skins.Add(new(name, holder(name).Add(new SkinRenderer { Puppet = model.Puppet, Slot = slot })));
        }
    }
}
