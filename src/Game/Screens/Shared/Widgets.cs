using Brix.Kit;
using Engine;

namespace Brix;

/// <summary>
/// The game's own parts, ready made: where the kit knows frames and buttons, these know goods, prices and players.
/// Each stands in the folder of its behaviour and is used like a part of the kit.
/// </summary>
public static partial class Widgets
{
    private const string Buttons = "String/화면/버튼/", Labels = "String/화면/글/";

    /// <summary>Runs once at the start, after the settings.</summary>
    public static void Initialize()
    {
        Loadables.Add(ItemTooltip.Address, () => SceneObject.Template(Tooltip));
        Loadables.Add(Q5.FastForward.Address, () => SceneObject.Template(() => FastForwardPopup().Hidden(false)));
        Loadables.Add(Q5.ProductPopup.Address, () => SceneObject.Template(() => ProductWindow().Hidden(false)));
        Loadables.Add(Q5.ArenaResult.Address, () => SceneObject.Template(ArenaResultDoor.Window));
        Loadables.Add(Q5.ArenaRewardResult.Address, () => SceneObject.Template(DuelResultDoor.Window));
        Setup.Instance?.onPrevChangeLanaguage += ForgetTexts;
    }

    internal static void Reset()
    {
        ForgetTexts();
        AlramPopup.Reset();
        ExpenseQnA.Reset();
        SynthesisResult.Reset();
    }

    private static void ForgetTexts()
    {
        Extention.ResetFormats();
        ItemTooltip.OnChangeLanaguage();
        UI.Strings.Reset();
    }
}
