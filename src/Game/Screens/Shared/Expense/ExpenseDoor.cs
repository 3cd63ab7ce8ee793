using Engine;

namespace Brix;

internal sealed class ExpenseDoor() : Door("Expense", DoorKind.Popup)
{
    public override bool FollowsLanguage => true;

    public override SceneObject Build() => Widgets.ExpensePopup();

    public override void OpenSample() => ExpenseQnA.Ask("스킬", 100, () => { });
}

/// <summary>Callers write the question's price before they show it, so it is there from the start.</summary>
internal sealed class ExpenseFixture : Fixture
{
    public override void Install(MainScreen main) => Doors.Get<ExpenseQnA>("Expense").Register();
}
