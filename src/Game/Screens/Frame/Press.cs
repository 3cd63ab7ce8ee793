using Brix.Server;
using Engine;

namespace Brix;

/// <summary>
/// Runs the rule behind a press. A control is off while its rule would refuse; when one refuses all the same,
/// the player hears it, nothing has happened, and the screen is brought up to date.
/// </summary>
public static class Press
{
    /// <summary>Raised with the rule's name and its reason, which is no text for the player.</summary>
    internal static event Action<string, string>? Refused;

    /// <summary>For what is done once: the call leaves at once. False when the rule refused.</summary>
    /// <param name="onResult">Called within this call, before the changes are announced.</param>
    /// <param name="refresh">Called last, whether the rule ran or refused.</param>
    public static bool Send(
        string rule, object? data = null, Action<MethodResult>? onResult = null, Action? refresh = null) =>
        Try(rule, () => ApiGateway.Instance!.SendObject(rule, data, onResult), refresh);

    /// <summary>
    /// As <see cref="Send"/>, for what is pressed again and again: the calls of half a second leave together.
    /// </summary>
    public static bool Enqueue(
        string rule, object? data = null, Action<MethodResult>? onResult = null, Action? refresh = null) =>
        Try(rule, () =>
        {
            ApiGateway.Instance!.EnqueueObject(rule, data, onResult);
            ApiGateway.Instance.SendSoon();
        }, refresh);

    internal static void Reset() => Refused = null;

    private static bool Try(string rule, Action call, Action? refresh)
    {
        bool ran = true;
        try
        {
            call();
        }
        catch (Hack refusal)
        {
            ran = false;
            Audio.Play("error");
            Log.Info($"\"{rule}\" was refused: {refusal.Message}");
            Refused?.Invoke(rule, refusal.Message);
        }
        refresh?.Invoke();
        return ran;
    }
}
