using Engine;
using Engine.Backend;

namespace Brix;

public sealed partial class Options
{
    private const string Left = "Window/X", Top = "Window/Y", Width = "Window/Width", Height = "Window/Height",
        Maximised = "Window/Maximised";

    /// <summary>How the player has left the window, if he has.</summary>
    public static DesktopPlace? Place =>
        Preferences.Has(Width)
            ? new(
                Preferences.Int(Left),
                Preferences.Int(Top),
                Preferences.Int(Width),
                Preferences.Int(Height),
                Is(Maximised))
            : null;

    public static void KeepWindow(DesktopPlace place)
    {
        Preferences.Delete(PortraitKey);
        Preferences.Set(Left, place.X);
        Preferences.Set(Top, place.Y);
        Preferences.Set(Width, place.Width);
        Preferences.Set(Height, place.Height);
        Set(Maximised, place.Maximised);
    }
}
