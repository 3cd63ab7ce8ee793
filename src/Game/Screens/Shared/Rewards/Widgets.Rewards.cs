using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;

namespace Brix;

public static partial class Widgets
{
    /// <summary>
    /// Rows of cells for a popup with a <see cref="Reward"/> of its own, which takes the hidden cell as its
    /// blueprint.
    /// </summary>
    public static SceneObject RewardCells(out Item item, float size = GoodsSize, bool tooltip = true) =>
        Flow(size, PooledCell(size, tooltip).Hidden().Get(out item));

    /// <summary>The popup for the rules listed at a path: title, cells, and after a promotion the new rank.</summary>
    internal static SceneObject RewardPopup(string methods)
    {
        SceneObject popup = Popup("",
            Rank().Hidden().Get(out SceneObject rank),
            Showcase(
                Scroll(0, RewardCells(out Item item, CellSize).Unveiled())
                    .AsHighAsContent(most: 5 * CellSize).Get(out ScrollView list)),
            Primary("").Saying(Buttons + "확인").Named("Confirm").Height(104).Get(out Button confirm))
            .Named("Reward");
        SceneObject part = popup.Get(out Label title).Popping().Topmost(out PopupWindow window);
        Reward reward = part.Add(new Reward { methodDictionary = DataReference.Parse(methods), item = item });
        confirm.Clicked.Bind(window.Close);
        reward.onSkip.Bind(window.Close);
        reward.onTitle.Bind(text =>
        {
            title.Text = text;
            list.Content!.AnchoredPosition = default;
            Audio.Play("reward");
        });
        reward.GetPopupEvent("PromotionClear", Reward.PopupWhen.Open).Bind(() => rank.Active = true);
        reward.GetPopupEvent("PromotionClear", Reward.PopupWhen.Close).Bind(() => rank.Active = false);
        return part;
    }

    /// <summary>
    /// What comes with every stage: it stands over the field for a moment, darkens nothing and takes no presses.
    /// </summary>
    internal static SceneObject RewardBanner(string methods)
    {
        const float Small = 94;
        SceneObject part = Chip(
            Column(Look.Space.Tight,
                Line(Look.Space.Gap,
                    Heading("").Unbroken().Get(out Label title),
                    TagGold("").Hidden().Get(out SceneObject first).Get(out Label text)).Aligned(.5f, .5f),
                // A second row would cover the party's heads.
                Line(2, CellAsWideAsItsCount(Small, tooltip: false).Hidden().Get(out Item item)).Aligned(.5f, .5f)))
            .Named("ClearReward").Aligned(.5f, .5f).Raised();
        part.Padded(new(12, 8, 12, Look.Space.Gap)).Hidden();
        part.Get<LayoutItem>()!.Height = null;
        CanvasGroup group = part.Add(new CanvasGroup { Hit = false });
        Stay stay = part.Add(new Stay { Show = Show });
        Reward reward = part.Add(new Reward
        {
            methodDictionary = DataReference.Parse(methods),
            item = item,
            skipEnable = true,
        });
        reward.onText.Bind(shown =>
        {
            text.Text = shown;
            first.Active = shown.Length > 0;
        });
        reward.onSkip.Bind(() => part.Active = false);
        reward.onTitle.Bind(shown =>
        {
            title.Text = shown;
            reward.CheckFirstClearText();
            stay.Begin();
        });
        return part;

        void Show(float left)
        {
            group.Alpha = Math.Clamp(MathF.Min(left, Stay.Milliseconds - left) / Look.Motion.ToastIn, 0, 1);
            part.Transform.LocalScale = new(MathF.Min(1, MainScreen.BetweenSideButtons / part.Rect!.Rect.Width));
        }
    }

    private static SceneObject Rank()
    {
        SceneObject part = Layers(
            Well(
                Column(0,
                    Small("").Saying("String/화면/글/승급단계").Center(),
                    Display("", Look.Color.Gold).Center().Get(out Label level)).GrowX(),
                Heading("", Look.Color.Good).GrowX().Get(out Label stats)).Padded(new(Look.Space.Edge))).Named("Rank");
        part.Add(new RewardVS { level = level, propertyItem = stats, afterField = true });
        return part;
    }

    /// <summary>How long the banner stays. A scene that hides it gives it all of that again.</summary>
    private sealed class Stay : Component
    {
        public const float Milliseconds = 3000;

        private float left;

        public required Action<float> Show { get; init; }

        public void Begin() => Show(left = Milliseconds);

        protected override void OnFrame(float delta)
        {
            left = HideCanvas.Instance is { Hidden: true } ? Milliseconds : left - 1000 * Clock.UnscaledDelta;
            if (left > 0) Show(left);
            else Object.Active = false;
        }
    }
}
