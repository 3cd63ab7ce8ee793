/*
 * Lays out the popup and hands its picture, labels and preset picker to PromotionInfo, which does
 * the work. The texts start blank: a row of the ladder calls PromotionInfo.SetData and only then
 * opens this door.
 */
using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;
using static Brix.Widgets;

namespace Brix;

/// <summary>The popup before a promotion's fight: the hat to win, the skills to take along, and the way in.</summary>
internal sealed class PromotionInfoDoor() : Door(Key, DoorKind.Popup)
{
    public const string Key = "PromotionInfo";

    public override SceneObject Build()
    {
        SceneObject popup = Popup(Words.Of("화면/탭/승급"),
            Strip(null, 340,
                Starry(),
                Line(0, Lit(Icon("hat_night", 240).Get(out Image hat), 240)).Padded(new(0, 0, Look.Space.Edge, 0)),
                Column(Look.Space.Tight,
                    Line(12,
                        Body(Words.Of("화면/글/승급단계"), Look.Color.TextSoft).Unbroken(),
                        TagGold("").Get(out Label number)),
                    Display("").Get(out Label name),
                    Body("", Look.Color.Good).Get(out Label gains))).Aligned(.5f, .5f),
            SidePresets(SkillPresetType.Promotion, 148).Get(out SkillPlay skills),
            Primary(Words.Of("화면/버튼/입장")).Named("Enter").Height(112).TakenByEnter()
                .Get(out Button enter));

        PromotionInfo info = popup.Add(new PromotionInfo
        {
            RewardIcon = hat,
            NumberText = number,
            StageNameText = name,
            GainsText = gains,
            Skillinfo = skills,
        });
        enter.Clicked.Bind(info.OnBtn);
        // OnBtn raises this only after it has asked for the field. When it refuses, because the
        // current map isn't the stage, the popup and the character screen stay open.
        info.onEntered.Bind(() =>
        {
            Doors.Close(Key);
            Doors.Leave("Character");
        });
        return popup;
    }

    public override void OpenSample()
    {
        Doors.Open("Promotion");
        // Items is filled when CharacterPromote is created, so the page has to be opened first.
        // OnBtn then fills the detail and opens this popup, as a player's press would.
        Doors.Get<CharacterPromote>("Promotion").Items[0].OnBtn();
    }
}
