using System.Numerics;
using Brix.IdleGame;
using Engine;

namespace Brix;

/// <summary>
/// A figure of a cut scene that looks like the hero or a partner, as he is dressed now. Bubbles find it by name.
/// </summary>
public sealed class SceneActor : Component
{
    private DataReference model;

    /// <summary><see cref="A"/> and <see cref="B"/> are the hero, but only while he is that character.</summary>
    public enum Target { None, 주인공, 파트너A, 파트너B, A, B }

    /// <summary>The enabled actors by the names of their objects.</summary>
    public static Dictionary<string, SceneActor> Actors { get; } = [];

    public Target target { get; set; }

    /// <summary>Where its bubbles point, from its feet.</summary>
    public Vector3 talkboxPosition { get; set; } = new(0, 1.6f, 0);

    /// <summary>Each takes the look, and each socket the contents, of what has the same path below the model.</summary>
    public required List<FigureRenderer> serializeRenderers { get; init; }
    public List<SceneObject> serializeSockets { get; set; } = [];

    public Transform? TargetModel => Mirrored?.Controller.Model?.Transform;

    /// <summary>The name of the character whom it looks like; empty for none.</summary>
    public string ModelName => model.Name;

    public Vector3 TalkboxPosition => Transform.Position + talkboxPosition;

    private CreatureBehaviour? Mirrored => target switch
    {
        Target.주인공 => Player.Creature,
        Target.파트너A => SceneCreature.Partner(0),
        Target.파트너B => SceneCreature.Partner(1),
        Target.A or Target.B when Player.Creature?.Object.Name == target.ToString() => Player.Creature,
        _ => null,
    };

    public void SerializeModel(Transform model)
    {
        foreach (FigureRenderer own in serializeRenderers)
        {
            if (Counterpart(own.Object)?.Get<FigureRenderer>() is not { Figure: { } figure } original) continue;
            own.Figure = figure;
            foreach ((string gear, Color color) in original.Puppet.Worn) own.Puppet.Wear(gear, color);
        }
        foreach (SceneObject socket in serializeSockets)
        {
            foreach (SceneObject hung in Counterpart(socket)?.Children.Where(child => child.Active && child.CanClone)
                ?? [])
                Copy(hung, socket);
        }

        SceneObject? Counterpart(SceneObject own) =>
            own == Object ? model.Object : model.Object.Find(own.Path[(Object.Path.Length + 1)..]);
    }

    public void Release(bool clearSocket)
    {
        foreach (FigureRenderer own in serializeRenderers) own.Figure = null;
        if (!clearSocket) return;
        foreach (SceneObject socket in serializeSockets)
            while (socket.Children is [.., var last]) last.DestroyNow();
    }

    protected override void OnEnabled()
    {
        Actors[Object.Name] = this;
        if (TargetModel is not { } mirrored) return;
        model = DataReference.Parse("Characters/" + Mirrored!.Object.Name);
        Release(clearSocket: true);
        SerializeModel(mirrored);
    }

    protected override void OnDisabled()
    {
        if (Actors.GetValueOrDefault(Object.Name) == this) Actors.Remove(Object.Name);
        Release(clearSocket: false);
    }

    private static void Copy(SceneObject hung, SceneObject socket)
    {
        SceneObject copy = hung.Clone(socket);
        foreach (Renderer renderer in copy.GetAllBelow<Renderer>(inactive: true))
            renderer.Object.Layer = BlackboardQ5.Layer.Cutscene;
    }
}
