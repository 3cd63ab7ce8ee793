using Engine;

namespace Brix;

public static partial class Widgets
{
    /// <summary>A press on the button while it is off tells why, with the text at a path below "String".</summary>
    public static SceneObject Excusing(this SceneObject button, string reason) => button.Excusing(() => reason);

    public static SceneObject Excusing(this SceneObject button, Func<string> reason) =>
        button.WhenLocked(() => Toast.Show(Words.Of(reason())));
}
