namespace Brix;

/// <summary>The canvases of the game scene from below. Toasts, dialogs and the busy sign lie above them all.</summary>
public static class ScreenOrder
{
    public const int Joystick = -30, Bars = -20, Curtain = -10;
    public const int Main = 0, Column = 5, Sheets = 10, TopBar = 15, Popups = 20, Flight = 25;
    public const int Local = 30, Tutorial = 40;
}
