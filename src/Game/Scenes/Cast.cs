using System.Numerics;
using Brix.Kit;
using Engine;

namespace Brix;

/// <summary>Puts figures on a field, and its name on its plate.</summary>
public static class Cast
{
    /// <summary>What the brass plate of a place without a name of its own says.</summary>
    public const string Star = "★";

    /// <summary>Engraves a name in the field's brass plate.</summary>
    public static void Name(SceneObject field, string name)
    {
        GroundRenderer ground = field.GetBelow<GroundRenderer>()!;
        ground.Name = name;
        ground.NameStyle = Letters.Style(TextKind.Small, heavy: false) with { Color = Look.Color.TextOnGold };
    }

    /// <summary>A figure of that name, idling. The time sets it apart from others of its kind.</summary>
    public static FigureRenderer Add(string figure, Vector3 at, float time = 0, SceneObject? parent = null)
    {
        var actor = new SceneObject(figure, parent);
        actor.Transform.LocalPosition = at;
        return actor.Add<FigureRenderer>(f =>
        {
            f.Figure = figure;
            f.Life.Enemy = f.Puppet.Data.Role is "monster" or "boss";
            f.Puppet.FacesLeft = f.Life.Enemy;
            f.Puppet.Play("idle", from: time);
        });
    }
}
