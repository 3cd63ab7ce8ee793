using System.Globalization;

namespace Brix;

/// <summary>
/// Tells the player why there is no server, as precisely as that is known. He may try again or leave.
/// </summary>
internal static class HostTrouble
{
    /// <param name="question">What is said when nothing more is known.</param>
    public static void Ask(string question, Action tryAgain) =>
        DialogWindow.Show(new("", Explain(question), DialogFlag.Confirm | DialogFlag.Quit) { onConfirm = tryAgain });

    public static string Explain(string question) => Web.Instance?.HostFault is { } fault
        ? string.Format(
            CultureInfo.CurrentCulture, Data.String("String/시스템/서버문제/" + fault.Cause, question), fault.Place)
        : question;
}
