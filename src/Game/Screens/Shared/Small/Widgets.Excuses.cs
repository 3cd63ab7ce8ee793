using Engine;

namespace Brix;

public static partial class Widgets
{
    /// <summary>A press on a button or toggle that is off tells why, with the text at a path below "String".</summary>
    public static SceneObject Excusing(this SceneObject button, string reason) => button.Excusing(() => reason);

    public static SceneObject Excusing(this SceneObject button, Func<string> reason) =>
        button.WhenLocked(() => Toast.Show(Words.Of(reason())));

    /// <summary>What a locked control answers, from the label that shows its conditions.</summary>
    public static string Unlocking(Label conditions) => Words.Of("설명/열리는조건", conditions.Text.Replace("\n", " · "));
}
