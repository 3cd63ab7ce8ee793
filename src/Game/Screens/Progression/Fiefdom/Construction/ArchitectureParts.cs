using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;
using static Brix.UI.FiefdomParts;
using static Brix.Widgets;

namespace Brix.UI;

/// <summary>
/// The three pieces of a <see cref="BuildingArchitectureItem"/>, which the construction list and a building's sheet
/// arrange each in their own way.
/// </summary>
internal sealed class ArchitectureParts
{
    private const float ListButtonWidth = 280, SheetButtonWidth = 336;

    private readonly bool inList;

    /// <param name="holder">Carries the behaviour.</param>
    /// <param name="inList">Among equal rows the texts are smaller, and no button is golden.</param>
    /// <param name="size">That of the portrait.</param>
    public ArchitectureParts(SceneObject holder, bool inList, float size)
    {
        this.inList = inList;
        Portrait = FiefdomParts.Portrait(size).Get(out SpriteSerialize picture);
        About = Describe(
            out Label name, out Label grade, out Image badge, out Label features, out Label[] effects,
            out SceneObject coming);
        Step = Layers(
            State(
                Next("올리기", "Construct", () => Item!.OnLevelUPBtn())
                    .Excusing(() => Cost.Shortage(Estate.Of(Item!.Key).StepCosts))
                    .Get(out Button construct).Get(out Label deed),
                Column(0,
                    Line(Look.Space.Gap, Amount(44).Get(out ItemFixed cost)).Aligned(Middle, .5f),
                    Duration(44, Running).Aligned(Middle, .5f).Get(out Label duration))).Get(out SceneObject costs),
            State(
                Next("단계올리기", "Upgrade", () => Item!.OnUpgradeBtn()),
                Picture(80).Get(out SpriteSerialize now),
                Icon("next", 36, Look.Color.Gold),
                Picture(80).Get(out SpriteSerialize then)).Get(out SceneObject upgrade),
            State(
                Secondary(Word("빨리감기"), () => Item!.OnAccelerationBtn()).Named("Skip").Get(out Button skip),
                Icon("sleep", 44, Look.Color.Info),
                Heading("", Look.Color.Info).Unbroken()
                    .CountingDown(() => Item!.RTime, () => Item!.Refresh(), Estate.StepTime)
                    .Get(out Countdown time)).Get(out SceneObject timer),
            State(
                Next("마치기", "Finish", () => Item!.OnUpdateLvBtn()),
                Icon("check", 44, Look.Color.Good),
                Body(Word("다지었음"), Look.Color.Good).Unbroken()).Get(out SceneObject finish),
            State(StatParts.Topped().Hidden(false)).Get(out SceneObject highest),
            Well(
                Icon("lock", 36, Look.Color.TextOff),
                Body("", Look.Color.TextSoft).Heavy().Get(out Label reason)).Aligned(.5f, .5f).Hidden()
                .Get(out SceneObject disabled));

        Item = holder.Add(new BuildingArchitectureItem
        {
            Costs = holder.Add<CostWatch>(),
            IconSer = picture,
            NameTxt = name,
            GradeTxt = grade,
            GradeImg = badge,
            GradeSer = grade.Object.Add<TextSerialize>(s =>
                s.textColors.AddRange(new(grade, Look.Color.Info), new(grade, Look.Color.Gold))),
            FeaturesTxt = features,
            EffectTxts = effects,
            EffectObjs = [effects[0].Object, coming],
            CostObj = costs,
            UpgradeObj = upgrade,
            TimerObj = timer,
            FinishObj = finish,
            DisableObj = disabled,
            HighestObj = highest,
            ConstructionBtn = construct,
            CostFixed = cost,
            DurationTxt = duration,
            UpDateIcons = [now, then],
            AccelerationBtn = skip,
            RemainTime = time,
            TimerTxt = time.label,
            DisableTxt = reason,
        });
        Item.Costs.onTurned.Bind(Item.Refresh);
        Item.onBuilt.Bind(built => deed.Text = Word(built ? "올리기" : "짓기"));
    }

    public BuildingArchitectureItem Item { get; }

    public SceneObject Portrait { get; }

    /// <summary>Name and grade, what the building is for, and its effects now and next.</summary>
    public SceneObject About { get; }

    /// <summary>What there is to know and to press in each state, one over the other.</summary>
    public SceneObject Step { get; }

    private float Middle => inList ? 0 : .5f;

    private TextKind Running => inList ? TextKind.Small : TextKind.Body;

    /// <param name="effects">Those at this level and at the next.</param>
    /// <param name="coming">The next one with its sign.</param>
    private SceneObject Describe(
        out Label name, out Label grade, out Image badge, out Label features, out Label[] effects,
        out SceneObject coming)
    {
        SceneObject about = Column(4,
            Line(Look.Space.Gap,
                Text("", inList ? TextKind.Heading : TextKind.Title, Look.Color.GoldText)
                    .Unbroken().Get(out name),
                Well(
                    Icon("star", 36).Get(out badge),
                    Small(Word("단계")).Unbroken(),
                    Small("", Look.Color.Info).Heavy().Unbroken().Get(out grade))
                    .Padded(new(12, 0, 16, 0)).Height(48)),
            Text("", Running, Look.Color.TextSoft).Get(out features),
            Line(Look.Space.Tight,
                Text("", Running).Unbroken().Get(out Label now),
                Line(Look.Space.Tight,
                    Icon("next", 28, Look.Color.Good),
                    Text("", Running, Look.Color.Good).Unbroken().Get(out Label next)).Get(out coming)));
        effects = [now, next];
        return about;
    }

    private SceneObject State(SceneObject button, params ReadOnlySpan<SceneObject?> facts) =>
        Line(Look.Space.Gap,
            Line(Look.Space.Gap, facts).Aligned(Middle, .5f).GrowX(),
            button.Unbroken().Width(inList ? ListButtonWidth : SheetButtonWidth)
                .Height(inList ? Look.Space.Touch : BuildingSheets.FootHeight)).Hidden();

    private SceneObject Next(string word, string name, Action click) =>
        (inList ? Secondary(click, Heading(Word(word), Look.Color.GoldText)) : Primary(Word(word), click)).Named(name);
}
