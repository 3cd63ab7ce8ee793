/*
 * Builds one panel whose widgets meet through shared data under Data.Root["Gallery"] instead of
 * calling one another. Build stores the data first, composes the panel, then adds listeners for
 * the parts it took out of it: a line of text, a bar and a row of radio tabs. The plus and minus
 * buttons call Raise, which writes the level and gives notice of it.
 */
using Brix;
using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;

namespace Gallery.Entries;

/// <summary>
/// Widgets that live on data: texts in two languages, values that change, a press that repeats, switches that tell.
/// </summary>
public sealed class Widgets : IEntry
{
    private static readonly string[] Level = ["Gallery", "LV"];

    public string Name => "widgets";

    public void Build(SceneObject canvas)
    {
        Data.Root["Gallery"] = new DictionaryObject { ["LV"] = 12L, ["골드"] = 918_204_000L, ["확률"] = .125 };
        Panel(
            Heading("언어"),
            Tabs([.. Setup.Instance!.Languages.Select(l => Tab(l.name!, on => Choose(on, l.iso!)))]),
            Row(Body("").Saying("String/시스템/종료").GrowX(), Secondary("").Saying("String/화면/버튼/받기").Width(260)),
            Heading("값"),
            Row(Body("").Showing("Lv.{0}", new DataSerialize.DataString("Gallery/LV")).GrowX(),
                Body("")
                    .Showing("{0:N0}",
                        new DataSerialize.DataString("Gallery/골드", DataSerialize.DataFlag.CastNumberUnit))
                    .GrowX(),
                Body("").Showing("Gallery/확률", DataSerialize.DataFlag.FloatToPercent1)),
            Layers(Small("레벨 20부터 보여요").Center().Get(out SceneObject open)).Height(44),
            Line(Look.Space.Gap,
                Secondary("-").Repeating(n => Raise(-n)).GrowX(),
                Primary("+").Repeating(Raise).GrowX()),
            Heading("잠긴 단추와 스위치"),
            Line(Look.Space.Gap,
                Secondary("강화").WhenLocked(() => Toast.Show("재련하면 새 능력이 붙어요."))
                    .With<Button>(b => b.Interactable = false).GrowX(),
                Switch(changed: on => Toast.Show(on ? "켰어요." : "껐어요."))),
            Row(Radio("낮음"), Radio("보통"), Radio("높음")).Get(out SceneObject radios),
            Heading("막대"),
            Layers(Bar(BarColor.Gold, .4f).Get(out BarFill bar)).Height(32),
            Small("").With<Label>(l => l.Object.Add<Brix.Version>(v => v.onVersion.Bind(text => l.Text = text)))
                .Center())
        .Width(900).Pin(.5f, .5f).Fitted(width: false).Under(canvas);

        DataConditions.Condition shown =
            new(DataConditions.ConditionFlags.데이터_변경감지, [DataCondition.Parse("Gallery/LV >= 20")]);
        // The condition fails at the starting level of 12 and holds from 20 on; its result shows
        // or hides the line.
        shown.onResult.Bind(holds => open.Active = holds);
        canvas.Add<DataConditions>(c => c.conditions.Add(shown));
        canvas.Add<DataSerialize>(d =>
        {
            d.flag = DataSerialize.SerializeFlag.데이터_변경감지;
            d.data.Add(new("Gallery/LV"));
            // The cast expects a long, so the level is stored as 12L and Raise reads it with a
            // default of 0L. Level 12 gives .12, in place of the .4 the bar was made with.
            d.data[0].onSerialize.Bind(_ => bar.Value = (long)d.GetData(0)! / 100f);
        });
        radios.Add<ToggleEvents>(t =>
        {
            t.flag = ToggleEvents.Flag.RadioButton;
            t.toggles.AddRange(radios.GetAllBelow<Toggle>(inactive: true).Select(toggle =>
                new ToggleEvents.ToggleEvent(toggle)));
            // Picked before toggleOn is bound below, so the choice at the start brings up no
            // toast.
            t.toggles[1].toggle!.SetQuietly(true);
            t.toggleOn.Bind(toggle => Toast.Show(toggle.Object.Name));
        });
    }

    private static SceneObject Radio(string text) => Tab(text).GrowX();

    private static void Choose(bool on, string iso)
    {
        // The callback can bring false too; without the test, a tab being left could set its own
        // language again.
        if (on) Setup.Instance!.CurrentISO = iso;
    }

    private static void Raise(int by)
    {
        // Held within 0 and 100, which keeps the bar between 0 and 1: from 95, a step of 10 stores
        // 100.
        Table.DataSet(Data.Root, Math.Clamp(Table.DataGet(Data.Root, 0L, 0, Level) + by, 0, 100), 0, Level);
        DataUpdateEvent.Notify(Level);
    }
}
