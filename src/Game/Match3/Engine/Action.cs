namespace Brix.Match3;

/// <summary>The one door through which the board is changed from outside: named actions, run at the next frame and recorded.</summary>
public static class Action
{
    public static Dictionary<string, Func<object?, object?>> Actions { get; } = [];

    public static void Method(string method, object? data, Action<object?>? result = null) { }
}
