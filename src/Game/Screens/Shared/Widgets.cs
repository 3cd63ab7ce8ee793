using Engine;

namespace Brix;

/// <summary>
/// The game's own parts, ready made: where the kit knows frames and buttons, these know goods, prices and players.
/// Each stands in the folder of its behaviour and is used like a part of the kit.
/// </summary>
public static partial class Widgets
{
    private const string Buttons = "String/화면/버튼/";

    /// <summary>Runs once at the start, after the settings.</summary>
    public static void Initialize()
    {
        Loadables.Add(ItemTooltip.Address, () => SceneObject.Template(Tooltip));
        Setup.Instance?.onPrevChangeLanaguage += ForgetTexts;
    }

    internal static void Reset() => ForgetTexts();

    private static void ForgetTexts()
    {
        Extention.ResetFormats();
        ItemTooltip.OnChangeLanaguage();
        UI.Strings.Reset();
    }
}
