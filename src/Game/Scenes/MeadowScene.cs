using Engine;
using Brix.Kit;

namespace Brix.Scenes;

/// <summary>The meadow at rest: hero, partners and monsters breathe under the hanging moon.</summary>
public static class MeadowScene
{
    public const string Name = "Meadow";

    /// <summary>Begins on other threads what needs no window. Call it before one opens.</summary>
    public static void ReadAhead()
    {
        Task.Run(() => Look.Reference);
        Audio.ReadAhead();
    }

    public static void Compose()
    {
        SceneObject field = Diorama.Build("meadow");
        GroundRenderer ground = field.GetBelow<GroundRenderer>()!;
        ground.Name = "2-7";
        ground.NameStyle = PlateStyle;

        FigureRenderer hero = Cast.Add("hero_sleepy", new(-.8f, 0, -.7f));
        hero.Ring = true;
        Cast.Add("archer", new(-3.2f, 0, 1.3f), .5f);
        Cast.Add("healer", new(-3.6f, 0, -1.5f), 1.1f);
        Cast.Add("dew", new(1.7f, 0, -.6f), .3f);
        Cast.Add("mushroom", new(3.8f, 0, .4f), .8f);
        Cast.Add("pebble", new(3, 0, -2.6f), 1.3f);

        new SceneObject("Camera") { Tag = "MainCamera" }.Add<FieldCamera>(c => (c.Target, c.Free) = (hero.Transform, Free));
        Audio.PlayMusic("music_field");
    }

    /// <summary>Leaves the moon in sight above the diorama, and some table below it.</summary>
    private static Rect Free()
    {
        float height = MathF.Min(Screen.Height * .74f, Screen.Width * .76f);
        return new(0, (Screen.Height - height) * .3f, Screen.Width, height);
    }

    /// <summary>The letters engraved in a field's brass plate.</summary>
    public static TextStyle PlateStyle => Letters.Style(TextKind.Small, heavy: false) with { Color = Look.Color.TextOnGold };
}
