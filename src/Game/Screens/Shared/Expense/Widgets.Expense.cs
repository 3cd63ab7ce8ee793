using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;

namespace Brix;

public static partial class Widgets
{
    internal static SceneObject ExpensePopup()
    {
        SceneObject dialog = Dialog("", "",
            Secondary("").Saying(Buttons + "취소").Named("Cancel").Get(out Button cancel),
            Primary(null,
                Heading("", Look.Color.TextOnGold).Saying(Buttons + "확인"),
                Icon("gem", 48).Get(out Image icon),
                Heading("", Look.Color.TextOnGold).Unbroken().Get(out Label price))
                    .Named("Pay").Get(out Button pay)).Named("Expense");
        Label title = dialog.Find("Head/Title")!.Get<Label>()!;
        Label text = dialog.Find("Column/Message")!.Get<Label>()!;
        SceneObject part = dialog.Popping<ExpenseQnA>().Topmost(out _).Get(out ExpenseQnA question);
        dialog.AwaitAnswer();
        question.buttons.Add(pay.Object.Add(new ItemFixed { tooltip = false, icon = icon, price = price }));
        question.onTitle.Bind(shown => title.Text = shown);
        question.onText.Bind(shown => text.Text = shown);
        cancel.Clicked.Bind(question.Close);
        pay.Clicked.Bind(question.Close);
        return part;
    }
}
