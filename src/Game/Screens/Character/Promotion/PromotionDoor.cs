/*
 * Builds the page of promotion steps from one template row, which CharacterPromote copies for each
 * listed step and fills from the Promotion table. A row answers two separate signals: onStanding
 * says whether its step is passed, due or later, and the requirement says whether the step's
 * conditions hold. The challenge button works only when the step is due and allowed, and leads to
 * the detail popup through PromoteItem.OnBtn.
 */
using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;

namespace Brix;

/// <summary>The page with the ladder of promotions, a hat for each step.</summary>
internal sealed class PromotionDoor() : PageDoor("Promotion", "Character", 5, "화면/탭/승급")
{
    private const float RowHeight = 160, WideRowHeight = 224, HatSize = 128, ButtonWidth = 216;
    private const int StatsInRow = 2;

    public override string[] Dots => ["Char/Promotion", "Guide/User/승급진행"];

    public override SceneObject Build()
    {
        SceneObject page = Scroll(12, SceneObject.Template(Step).Get(out PromoteItem first));
        page.Add(new CharacterPromote { item = first });
        return page;
    }

    private static SceneObject Step()
    {
        SceneObject part = Row(
            RowOn().Cover().Hidden().Get(out SceneObject rim),
            Cell(0, "hat_night", size: HatSize).Get(out ItemCell cell).LargerWhenWide(HatSize, 1.375f),
            Column(Look.Space.Tight,
                Line(12,
                    TagGold("").Get(out Label number),
                    Heading("").Unbroken().Get(out Label name)),
                Small("", Look.Color.Good).Get(out Label gains),
                Locked().Get(out SceneObject locked).Get(out Label condition)).GrowX(),
            Icon("check", 56, Look.Color.Good).Hidden().Get(out SceneObject passed),
            Icon("lock", 56, Look.Color.TextOff).Hidden().Get(out SceneObject later),
            Primary("").Named("Challenge").Width(ButtonWidth).Get(out Button challenge).Get(out Label caption))
            .Height(RowHeight);

        PromoteItem row = part.Add(new PromoteItem
        {
            level = number,
            title = name,
            hat = cell.Picture,
            ChallengesBtn = challenge,
        });
        row.onStanding.Bind(standing =>
        {
            passed.Active = standing < 0;
            rim.Active = standing == 0;
            later.Active = standing > 0;
            // The name is read when the signal comes, because a row is named by its step only once
            // it is copied. A passed step 3 shows its own values, one still to be won shows step
            // 2's values → step 3's.
            gains.Text = string.Join(" · ", PromotionInfo.Gains(part.Name, won: standing < 0).Take(StatsInRow));
            caption.Text = Words.Of(standing < 0 ? "키워드/완료" : "화면/버튼/도전");
        });
        challenge.Clicked.Bind(row.OnBtn);
        challenge.Object.WhenLocked(() =>
            Toast.Show(passed.Active ? Words.Of("설명/승급_통과") : Widgets.Unlocking(condition)));
        part.Shaped(wide => part.Height(wide ? WideRowHeight : RowHeight));
        // {Name} becomes the row's name, so row 3 asks for Promotion/3/조건.
        return part.Requiring("Promotion/{Name}/조건", Allow, condition);

        void Allow(bool holds)
        {
            // Allowed works out the button again from the last standing, and SetPromote does so
            // from the last Allowed, so the two signals may come in either order.
            row.Allowed = holds;
            gains.Object.Active = holds;
            locked.Active = !holds;
        }
    }
}
