using System.Numerics;
using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;

namespace Brix;

/// <summary>
/// How a <see cref="Talkbox"/> looks. Its tail points to the speaker; it turns round at the edge of the scene, and rises above
/// older bubbles that it would cover.
/// </summary>
internal sealed class TalkBubble : Component
{
    private const float WidestLine = 470, TailX = 30, Tail = 20, AboveBar = 26, FadeTime = 140, RiseSeconds = .06f;
    private static readonly Vector2 Margins = new(72, 40 + Tail), Smallest = new(132, 104);

    private Talkbox talkbox = null!;
    private RectTransform body = null!;
    private Image frame = null!;
    private CanvasGroup group = null!;
    private Passage passage = null!;
    private Func<Rect>? room;
    private bool? turned;
    private Rect shown;
    private float rise;

    /// <param name="room">The part of the window that it keeps to, in pixels; none is all of it.</param>
    public static SceneObject Make(Func<Rect>? room = null)
    {
        SceneObject picture = SceneObject.Loose("Frame", rect: true).Cover();
        SceneObject words = Body("", Look.Color.TextOnCream).Heavy().Center().Size(WidestLine, 0).Pin(.5f, .5f, 0, -Tail / 2);
        SceneObject body = SceneObject.Loose("Body", rect: true).Holding(picture, words).Pin(0, 1);
        SceneObject root = SceneObject.Loose("Talkbox", rect: true).Holding(body).Size(0).Pin(0, 1);

        Image frame = picture.Add<Image>(i => (i.Sprite, i.Hit) = (Content.Sprite("look/ui/bubble"), false));
        TextMargins text = body.Add<TextMargins>(t =>
        {
            (t.target, t.textMesh) = (body.Rect, words.Get<Label>());
            (t.marging, t.minSize, t.maxWidth) = (Margins, Smallest, WidestLine);
        });
        Talkbox talkbox = root.Add<Talkbox>(t => t.text = text);
        TalkBubble look = root.Add<TalkBubble>(b =>
        {
            (b.talkbox, b.body, b.frame, b.room) = (talkbox, body.Rect!, frame, room);
            (b.group, b.passage) = (root.Add<CanvasGroup>(g => g.Hit = false), root.Add<Passage>());
        });
        talkbox.onInitialized.Bind(look.Appear);
        talkbox.onShow.Bind(look.Appear);
        talkbox.onNormal.Bind(() => frame.Color = Color.White);
        talkbox.onWhisper.Bind(() => frame.Color = Look.Color.TextSoft);
        talkbox.onClose.Bind(look.Vanish);
        return root;
    }

    protected override void OnEnabled() => CameraEvent.AddEvent(Arrange, order: 1);

    protected override void OnDisabled() => CameraEvent.RemoveEvent(Arrange);

    private void Appear()
    {
        (frame.Color, turned, shown, rise) = (Color.White, null, default, 0);
        passage.Play(FadeTime, Easing.Out, Show, () => talkbox.Fade = false);
    }

    private void Vanish() => passage.Play(FadeTime, Easing.In, share => Show(1 - share), talkbox.Release);

    private void Show(float share)
    {
        group.Alpha = share;
        Transform.LocalScale = new(float.Lerp(.8f, 1, share));
    }

    private void Arrange(Camera _)
    {
        float scale = Transform.Parent!.LossyScale.X;
        Rect within = room?.Invoke() ?? new(0, 0, Screen.Width, Screen.Height);
        Vector2 speaker = new Vector2(Transform.Position.X, Transform.Position.Y) / scale, size = body.SizeDelta;
        float left = within.X / scale + Look.Space.Tight, right = within.XMax / scale - Look.Space.Tight;

        bool first = turned is null;
        turned ??= speaker.X - TailX + size.X > right;
        frame.Transform.LocalScale = new(turned.Value ? -1 : 1, 1, 1);
        float x = MathF.Max(left, MathF.Min(turned.Value ? speaker.X + TailX - size.X : speaker.X - TailX, right - size.X));

        float lowest = speaker.Y + AboveBar, wanted = AboveOlder(new(x, lowest, size.X, size.Y)) - lowest;
        rise = first ? wanted : float.Lerp(rise, wanted, 1 - MathF.Exp(-Clock.UnscaledDelta / RiseSeconds));
        shown = new(x, lowest + rise, size.X, size.Y);
        body.AnchoredPosition = new Vector2(shown.X, shown.Y) - speaker;
    }

    private float AboveOlder(Rect mine)
    {
        for (int i = 0; i < Talkbox.List.Count && Talkbox.List[i] != talkbox; i++)
        {
            if (Talkbox.List[i].Object.Get<TalkBubble>() is not { shown: var other }) continue;
            bool covers = mine.X < other.XMax && other.X < mine.XMax && mine.Y + Tail < other.YMax && other.Y + Tail < mine.YMax;
            if (covers) mine = new(mine.X, other.YMax - Tail / 2, mine.Width, mine.Height);
        }
        return mine.Y;
    }
}
