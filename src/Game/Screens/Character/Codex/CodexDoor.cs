/*
 * Builds the codex page: a row of four sub-tabs over four scrolling lists that lie in one place.
 * The lists are made before the tabs, because each tab's handler switches the list of its own
 * index. Rows and member cells are described here as templates, and their components are handed
 * the labels and buttons they will write to. CollectionsPopup then has each SubCollections clone
 * its row once per collection and picks the tab of one that can rise.
 */
using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;

namespace Brix;

/// <summary>The codex page: four sub-tabs, and a panel for each collection behind them.</summary>
internal sealed class CodexDoor() : PageDoor("Codex", "Character", 6, "화면/탭/도감")
{
    private const float ButtonWidth = 216, MemberSize = 140, LevelHeight = 40;

    public override string[] Dots => ["Char/Codex", "Guide/User/Temp/도감"];

    public override SceneObject Build()
    {
        // List 0 alone starts in sight, and the others wait for their tab.
        SceneObject[] lists = [.. Enumerable.Range(0, 4).Select(index => List().Hidden(index > 0))];
        SceneObject[] tabs =
        [
            Group(0, Words.Of("화면/탭/무기")),
            Group(1, Words.Of("화면/탭/방패")),
            Group(2, Words.Of("화면/탭/망토")),
            Group(3, $"{Words.Of("화면/탭/스킬")} · {Words.Of("화면/탭/동료")}").Dotted("Char/Codex/Tab/4"),
        ];
        SceneObject page = Column(Look.Space.Gap,
            SubTabs(tabs).Padded(new(0, Look.Space.Tight, 0, 0)),
            Layers(lists).Grow());

        // Subs and Tabs keep one order, so the index that TabOf returns fits both. Index 3 takes
        // skills and partners alike.
        page.Add(new CollectionsPopup
        {
            Subs = [.. lists.Select(list => list.Get<SubCollections>()!)],
            Tabs = [.. tabs.Select(tab => tab.Get<Toggle>()!)],
        });
        return page;

        // The handler gets false as well as true, so the tab that is left hides its list while the
        // new one shows its own.
        SceneObject Group(int index, string name) =>
            SubTab(name, on => lists[index].Active = on).Named($"{index}").Dotted("Char/Codex/Tab/{Name}");
    }

    private static SceneObject List()
    {
        // The hidden row is a blueprint. SubCollections clones it beside itself and must switch
        // each clone on.
        SceneObject list = Scroll(12, SceneObject.Template(Collection).Hidden().Get(out ItemCollection row));
        list.Add(new SubCollections { itemObj = row });
        return list;
    }

    private static SceneObject Collection()
    {
        SceneObject part = Panel(
            Line(Look.Space.Gap,
                Heading("", Look.Color.Gold).GrowX().Get(out Label title),
                Body("", Look.Color.Good).Heavy().Unbroken().Right().Get(out Label bonus),
                Small("").Unbroken().Get(out Label gain)),
            Line(Look.Space.Gap,
                Line(12, SceneObject.Template(Member).Get(out ItemFixed member)).GrowX(),
                Secondary(null, Heading(Words.Of("화면/버튼/레벨업"), Look.Color.GoldText).Unbroken())
                    .Named("Up").Width(ButtonWidth).InRuns().Excusing("설명/도감_조건").Get(out Button up),
                StatParts.Topped().Width(ButtonWidth).Get(out SceneObject top)));

        ItemCollection row = part.Add(new ItemCollection
        {
            TitleText = title,
            BuffText = bonus,
            GainText = gain,
            Btn = up,
            MaxObj = top,
            itemObj = member,
            BuffFormat = DataReference.Parse("String/버프/{Name}"),
            UnacquiredFormat = DataReference.Parse("String/키워드/미보유"),
        });
        // It swells away from the panel's edge.
        bonus.Object.Rect!.Pivot = new(1, .5f);
        // The row raises this after a press that went through, not at each redraw, so the bonus
        // doesn't swell when the page merely opens.
        row.onRaised.Bind(() => Swell.Play(bonus.Object, "level_up"));
        return part;
    }

    private static SceneObject Member()
    {
        SceneObject part = Column(Look.Space.Tight,
            Cell(1, size: MemberSize).Get(out ItemCell cell),
            // The red of a level that falls short is only legible on a light ground.
            Tag("", Look.Color.TextMain).Aligned(.5f, .5f).Padded(default).Height(LevelHeight).Get(out Label level));
        part.Add(new ItemFixed { frame = cell.Frame, icon = cell.Picture, grade = cell.GradeText, text = level });
        return part;
    }
}
