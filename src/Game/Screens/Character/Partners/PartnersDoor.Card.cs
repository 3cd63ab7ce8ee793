using Brix.IdleGame;
using Brix.Kit;
using Brix.UI;
using Engine;
using static Brix.Kit.Parts;
using static Brix.Widgets;

namespace Brix;

// The card of the shown partner: his figure, his level, what he gives, and his place behind the hero.
internal sealed partial class PartnersDoor
{
    /// <summary>The card of a wide window is much higher.</summary>
    private static (float Width, float Figure) StageSize(bool wide) => wide ? (460, 450) : (332, 330);

    private static SceneObject Card(Partner screen)
    {
        SceneObject card = Panel(
            Line(Look.Space.Edge,
                Stage(screen).Get(out SceneObject stage),
                About(screen).GrowX()).With<HorizontalLayout>(l => l.Fill = true).Grow(),
            screen.talkbox.Object.Pin(0, .5f).Get(out SceneObject bubble));
        screen.pivot.onSpawned.Bind(_ => Centre());
        return card.Shaped(wide =>
        {
            (float width, float figure) = StageSize(wide);
            stage.Width(width).Find("Glow")!.Size(width);
            screen.pivot.Object.Size(width, figure);
            Centre();
            // Over his head, where it covers neither his name nor what is told of him.
            bubble.Pin(0, .5f, .35f * width, -.3f * figure);
            // A wide window never closes the sheet.
            if (wide) screen.StoreChoice();
        });

        // With what he holds: his feet may stand aside.
        void Centre()
        {
            RangeFloat breadth = screen.pivot.Model?.Puppet.Breadth ?? default;
            float aside = (breadth.Min + breadth.Max) / 2 * PreviewScale(StageSize(MainScreen.IsWide).Figure);
            screen.pivot.Object.Pin(.5f, .5f, -aside, -Look.Space.Gap);
        }
    }

    private static SceneObject Stage(Partner screen)
    {
        float width = StageSize(wide: false).Width;
        SceneObject figure = screen.pivot.Object;
        screen.onLevelUp.Bind(() => Cheer("level_up"));
        screen.onContracted.Bind(_ => Celebrate("reward"));
        screen.onAwakend.Bind(() => Celebrate("reveal_high"));
        return Well(
            Icon("look/effects/glow", width, Look.Color.Gold.WithAlpha(.4f)).Named("Glow")
                .Pin(.5f, .5f, 0, Look.Space.Edge),
            figure).Named("Stage").Width(width);

        void Cheer(string sound)
        {
            Swell.Play(figure, sound);
            screen.pivot.PlayAnimation(Clips.Victory);
        }

        void Celebrate(string sound)
        {
            Cheer(sound);
            Sparkles.Play(figure);
        }
    }

    private static SceneObject About(Partner screen)
    {
        SceneObject[] slots = [.. Enumerable.Range(0, PartnerCharacter.MaxSlot).Select(slot => Slot(screen, slot))];
        SceneObject part = Column(Look.Space.Tight,
            Line(Look.Space.Gap,
                Title("").Unbroken().GrowX().Get(out Label name),
                screen.properyLevel.Object),
            Line(Look.Space.Gap,
                screen.exp.Object,
                screen.expNumber.Object),
            Scroll(0,
                Small("").Named("Explanation").Get(out Label explanation)),
            Line(Look.Space.Gap, slots).Evenly().Get(out SceneObject places));

        screen.fallows = [.. slots.Select(slot => slot.Get<Toggle>()!)];
        // Few lines are in sight, so the numbers come before the description.
        string effects = $"{Words.Of("키워드/보유효과")} · {{2}}";
        screen.explanationFormat = $"{"{1}".Colored(Look.Color.TextMain)}\n{effects.Colored(Look.Color.Good)}";
        screen.effectBreak = ", ";
        screen.onExplanation.Bind(numbers => explanation.Text = $"{numbers}\n{screen.table.String("설명", "")}");
        screen.onSelectPartner.Bind(_ =>
        {
            string called = screen.table.String("이름", "")!;
            if (called != name.Text) explanation.Object.Parent!.Rect!.AnchoredPosition = default;
            name.Text = called;
        });
        return part.Shaped(wide =>
        {
            explanation.Style = Letters.Style(wide ? TextKind.Body : TextKind.Small);
            // Above them five small lines are in sight, and no half of a sixth.
            places.Padded(new(0, wide ? 0 : 9, 0, 0));
        });
    }

    /// <summary>A button while the slot can be taken; rimmed and checked while he has it.</summary>
    private static SceneObject Slot(Partner screen, int slot)
    {
        SceneObject check = Icon("check", 36).Pin(0, .5f, Look.Space.Edge);
        return Tab(Words.Of("동료/자리", slot + 1), Taken).Named($"Slot{slot}")
            .Height(Look.Space.Touch).GrowX().Holding(check)
            .With<Toggle>(t => t.ShownOn = check)
            .With<ToggleLook>(l =>
            {
                l.On = Content.Sprite("look/ui/row_on");
                l.Off = Content.Sprite("look/ui/button_secondary");
                l.TextOff = l.TextOn;
            })
            .Excusing(() => check.Active ? "동료/이미동행" : "동료/한명뿐");

        void Taken(bool on)
        {
            if (!on) return;
            screen.Follow(slot);
            if (MainScreen.IsWide) screen.StoreChoice();
        }
    }
}
