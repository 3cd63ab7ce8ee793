using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;

namespace Brix.UI;

/// <summary>
/// Puts the buffs on the hero from the start, and a mark for each one that is on beside their side button.
/// </summary>
internal sealed class BuffsFixture : Fixture
{
    private const float MarkSize = 44;

    public override void Install(MainScreen main)
    {
        SceneObject button = main.Control("Buffs").Dotted(BuffsDoor.Guided);
        SceneObject marks = Items(2, MarkSize).With<GridLayout>(grid =>
        {
            grid.Spacing = new(4);
            grid.Spread = false;
        });
        marks.Named("Marks").Size(2 * MarkSize + 4).Pin(1, .5f, 2 * MarkSize + 12).Under(button.Find("Line/Picture"));

        Buffs buffs = button.Add<Buffs>();
        foreach ((Buffs.Type type, string icon, _) in BuffsDoor.kinds)
        {
            SceneObject mark = Icon(icon, MarkSize).Named(type.ToString()).Hidden().Under(marks);
            main.KeepClear(mark);
            Buffs.Event told = new(type, new(), new());
            told.onEnable.Bind(() => mark.Active = true);
            told.onDisable.Bind(() => mark.Active = false);
            buffs.events.Add(told);
        }
    }
}
