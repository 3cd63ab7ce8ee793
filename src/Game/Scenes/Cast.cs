using System.Numerics;
using Engine;

namespace Brix.Scenes;

/// <summary>Puts figures on a field.</summary>
public static class Cast
{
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
