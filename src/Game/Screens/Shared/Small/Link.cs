using Engine;

namespace Brix;

/// <summary>
/// Leads out of the game. Where the desktop has no program for it, the player gets a text to paste, and is told so.
/// </summary>
internal static class Link
{
    public static void OpenPage(string url) => Open(url, url, "설명/주소복사됨");

    public static void OpenMail(string url, string body) => Open(url, body, "설명/문의복사됨");

    private static void Open(string url, string instead, string notice) => DeviceServices.Urls.Open(url, () =>
    {
        Clipboard.Text = instead;
        Toast.Show(Words.Of(notice));
    });
}
