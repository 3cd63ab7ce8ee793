using Brix.Kit;
using Brix.UI;
using Engine;
using static Brix.InventoryParts;
using static Brix.Kit.Parts;
using static Brix.Widgets;

namespace Brix;

/// <summary>
/// The page of artifacts as it looks: buttons for all of them, the list, and the panel of the chosen one.
/// </summary>
internal sealed class ArtifactsDoor() : PageDoor("Artifacts", "Character", 4, "화면/탭/유물")
{
    private const float SellWidth = 264;

    /// <summary>At this size a half sheet holds all three rows of cells.</summary>
    private const float AllInSight = .88f;

    public override string[] Dots => ["Char/Artifact"];

    public override SceneObject Build()
    {
        Detail().Get(out Artifacts panel);
        SceneObject cells = ItemList("Char/Artifact", Chosen,
            cell => new InventoryArtifacts { equipIndex = InventoryIndex.유물, item = cell },
            out InventoryArtifacts list);
        SceneObject page = Column(Look.Space.Tight,
            Line(Look.Space.Gap,
                Small(Words.Of("유물/안내")).GrowX(),
                Secondary(Words.Of("유물/일괄강화"), list.BatchLevelUp).Named("LevelUpAll").Height(Look.Space.Touch)
                    .Excusing(() => Q5.SummonRole.ArtifactOdds() is null ? "장비/최고레벨" : "유물/강화조건")
                    .Get(out Button up),
                Secondary(Words.Of("유물/일괄판매"), list.BatchSell).Named("SellAll").Height(Look.Space.Touch)
                    .Excusing("유물/판매조건").Get(out Button sell)).Padded(new(12, 0)),
            cells.Shaped(wide => Arrange(list, wide, otherwise: AllInSight)),
            panel.Object);

        list.onEnableLevelUp.Bind(on => up.Interactable = on);
        list.onEnableSell.Bind(on => sell.Interactable = on);
        list.onSuccessLevelUp.Bind(() => Audio.Play("enhance_success"));
        list.onFailedLevelUp.Bind(() =>
        {
            Audio.Play("enhance_fail");
            Toast.Show(Words.Of("유물/모두실패"));
        });
        sell.Clicked.Bind(() => Audio.Play("coins"));
        return page;

        void Chosen(InventoryItem cell, bool on)
        {
            if (on) panel.Select = cell;
            else panel.Deselect(cell);
        }
    }

    private static SceneObject Detail()
    {
        SceneObject part = Panel().Named("Detail").Hidden();
        Artifacts panel = null!;
        SceneObject about = Column(Look.Space.Tight,
            Line(Look.Space.Gap,
                Body(Words.Of("키워드/보유효과"), Look.Color.TextSoft).Unbroken(),
                Heading("", Look.Color.Good).Unbroken().Get(out Label effect)),
            Body("", Look.Color.TextSoft).Get(out Label chance),
            Title("").Right().Unbroken().Pin(1, 1, -Look.Space.Edge).Fitted().Named("Verdict").Get(out Label verdict),
            Body(Words.Of("장비/최고레벨"), Look.Color.GoldText).Get(out SceneObject highest),
            Locked(Words.Of("장비/미보유")).Get(out SceneObject missing));
        part.Holding(
            Portrait(Turn, about, out InventoryItem cell, out Label name),
            Line(Look.Space.Gap,
                Primary(Words.Of("화면/버튼/강화")).Named("LevelUp").GrowX().Repeating(_ => panel.SendLevelUp())
                    .Excusing(() =>
                        missing.Active ? "장비/미보유" : highest.Active ? "장비/최고레벨" : "유물/강화조건")
                    .Get(out Button up),
                Secondary(() => panel.SendSell(),
                    Heading(Words.Of("유물/판매")).Unbroken(),
                    Line(Look.Space.Tight, Icon("gem", 40), Body("").Heavy().Unbroken().Get(out Label worth))
                        .Get(out SceneObject bring)).Named("Sell").Width(SellWidth)
                    .Excusing("유물/판매조건").Get(out Button sell)));
        panel = part.Add(new Artifacts
        {
            item = cell,
            itemName = name,
            itemProperties = effect,
            itemRole = chance,
            itemWorth = worth,
        });

        panel.onMaxLV.Bind(max => highest.Active = max);
        panel.onHasItem.Bind(has =>
        {
            missing.Active = !has;
            chance.Object.Active = has && !highest.Active;
        });
        panel.onEnableLvUp.Bind(on => up.Interactable = on);
        panel.onEnableSell.Bind(on => bring.Active = sell.Interactable = on);

        panel.onLevelUpSuccess.Bind(() => Tell("유물/성공", Look.Color.Good, "enhance_success"));
        panel.onLevelUpSuccess.Bind(() => Swell.Play(cell.Object));
        panel.onLevelUpFailed.Bind(() => Tell("유물/실패", Look.Color.Bad, "enhance_fail"));
        sell.Clicked.Bind(() => Swell.Play(cell.Object, "coins"));
        // The cell tells of each look at an artifact, also of another one; a verdict comes after it.
        cell.onOwned.Bind(_ => verdict.Text = "");
        return part;

        void Tell(string words, Color color, string sound)
        {
            verdict.Text = Words.Of(words);
            verdict.Color = color;
            Swell.Play(verdict.Object, sound);
        }

        void Turn(int add)
        {
            panel.Next(add);
            Reveal(panel.Select);
        }
    }
}
