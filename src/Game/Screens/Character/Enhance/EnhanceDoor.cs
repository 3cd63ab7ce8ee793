/*
 * Builds the page where gold buys stat levels: a header with the hint or the purse and the choice
 * of ratio, over a scrolling list. One row is built as a template, and Enhancements makes one for
 * each configured stat and initializes it. Enhancement works out what can be paid and raises
 * events, while the handlers bound here turn those into visible and pressable states. Initialize
 * raises events at once, so the handlers are bound while the row is being built.
 */
using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;
using static Brix.StatParts;

namespace Brix;

/// <summary>The page on which gold buys levels of stats.</summary>
internal sealed class EnhanceDoor() : PageDoor("Enhance", "Character", 1, "화면/탭/강화")
{
    private const float ButtonWidth = 356, RowHeight = 164, AboutHeight = 72, AboutGap = 14;

    public override string[] Dots => ["Char/Enhance", "Guide/User/강화레벨"];

    public override SceneObject Build()
    {
        // The ratio's handler looks up Enhancements.Instance when it runs, because that component
        // is added further down.
        SceneObject page = Column(Look.Space.Gap,
            Line(Look.Space.Gap,
                Body(Words.Of("성장/길게누르기"), Look.Color.TextSoft).GrowX().Get(out SceneObject hint),
                Line(Look.Space.Tight,
                    Icon("gold", 48),
                    Heading("", Look.Color.GoldText).Unbroken().Get(out Label gold)).GrowX().Get(out SceneObject purse),
                Ratios(ratio => Enhancements.Instance!.Ratio = ratio)).Padded(new(Look.Space.Tight, 0, 0, 0)),
            Scroll(12, SceneObject.Template(EnhancementRow).Get(out Enhancement first)));

        page.Add(new FullPurse { Hint = hint, Purse = purse, Amount = gold });
        // Rows are paired with these entries by position, so their order is the order of the list.
        // Each row also takes its entry's stat as its name.
        page.Add(new Enhancements
        {
            enhancement = first,
            properties =
            [
                .. Settings.Entries("Enhancements", "propertiesOperation")
                    .Select(entry => new Enhancements.Item(entry.Stat, entry.Formula)),
            ],
        });
        return page;
    }

    private static SceneObject EnhancementRow()
    {
        // Two layers share the button's place: the open one with the button or the mark of the
        // highest level, and the locked one with the condition. The price of one level and the sum
        // of a batch likewise share a line, one of them hidden.
        SceneObject part = StatLine(out Stat stat,
            Layers(
                Layers(
                    Secondary(null,
                        Column(0,
                            Line(Look.Space.Tight,
                                Icon("gold", 48),
                                Heading("", Look.Color.GoldText).Unbroken().Get(out Label gold),
                                Heading("", Look.Color.GoldText).Unbroken().Hidden().Get(out Label sum))
                                .Aligned(.5f, .5f),
                            Small("").Center().Unbroken().Hidden().Get(out Label batch)))
                        .Named("Up").Height(112).Padded(default).Excusing("설명/골드부족").Get(out Button up),
                    Topped().Height(112).Get(out SceneObject top)).Aligned(.5f, .5f).Get(out SceneObject open),
                Well(Locked().GrowX().Get(out Label condition)).Hidden().Get(out SceneObject locked))
                .Size(ButtonWidth, 112).Padded(new(Look.Space.Gap, 0, 0, 0)),
            Well(Body("", Look.Color.TextSoft).GrowX().Get(out Label about))
                .AlongBottom(Look.Space.Gap, AboutHeight, Look.Space.RowPad).Hidden()
                .Get(out SceneObject explanation)).Height(RowHeight);

        Enhancement row = part.Add(new Enhancement
        {
            icon = stat.Icon,
            title = stat.Title,
            level = stat.Level,
            property = stat.Property,
            gain = stat.Gain,
            gold = gold,
        });
        CheerWhenRaised(row);
        row.onEnableLevelUp.Bind(pays => up.Interactable = pays);
        // Enhancement raises this at each update of a level that is at the end of its table. The
        // handler just sets states, so repeats change nothing.
        row.onMaxLevel.Bind(() =>
        {
            up.Object.Active = false;
            top.Active = true;
            row.property.Color = Look.Color.Gold;
        });
        // With a ratio of 10 and gold for 4 levels, this gets 4 and the price of those 4 together.
        // For 0 or 1 the plain price of the next level shows instead, which Enhancement writes
        // itself.
        row.onBatch.Bind((levels, price) =>
        {
            // What the press takes stands in large figures.
            batch.Object.Active = sum.Object.Active = levels > 1;
            gold.Object.Active = levels <= 1;
            // The batch's labels are hidden by now, so their old texts can stay.
            if (levels <= 1) return;
            batch.Text = Words.Of("성장/한번에", levels);
            sum.Text = $"{price:N0}";
        });
        // LevelUp gets the number of presses and multiplies it by the ratio: 3 presses at 10 ask
        // for 30 levels.
        up.Object.Repeating(row.LevelUp);
        part.Shaped(Explain);
        part.Add(new NotificationReceive { stickTarget = up.Object.Rect });
        return part.Dotted("Guide/User/강화레벨/{Name}").Requiring("Player/능력치 강화/{Name}/조건", Unlock, condition);

        // Only the wide column has room to say what the stat is good for.
        void Explain(bool wide)
        {
            // A wide row grows from 164 to 164 + 72 + 14 = 250. The bottom padding takes the same
            // 86, so the stat's line keeps its height and the explanation gets the space below it.
            float room = wide ? AboutHeight + AboutGap : 0;
            explanation.Active = wide;
            // The name is read at each call, not while building, as it is the stat the row was
            // made for.
            about.Text = Words.Of("성장/설명/" + part.Name);
            part.Height(RowHeight + room).Padded(new(Look.Space.RowPad, 0, Look.Space.RowPad, room));
        }

        void Unlock(bool holds)
        {
            open.Active = holds;
            locked.Active = !holds;
            row.icon.Grey = holds ? 0 : 1;
            // Setting this counts the batch again. A locked row gets a batch of 0 levels, which
            // brings back the single price.
            row.IsOpen = holds;
        }
    }
}
