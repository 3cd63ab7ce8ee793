using System.Numerics;
using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;

namespace Brix;

/// <summary>
/// How a <see cref="Talkbox"/> looks. Its tail points to the speaker; it turns round at the edge of the
/// scene, and keeps clear of older bubbles by turning or rising. Where its room is too low for that, the
/// older one makes way.
/// </summary>
internal sealed class TalkBubble : Component
{
    private const float WidestLine = 470, TailX = 30, Tail = 20, AboveBar = 26, FadeTime = 140, RiseSeconds = .06f;
    private const float DeepestSink = 240, BesideFace = 90;
    private static readonly Vector2 Margins = new(72, 40 + Tail), Smallest = new(132, 104);

    private Talkbox talkbox = null!;
    private RectTransform body = null!;
    private Image frame = null!;
    private CanvasGroup group = null!, veil = null!;
    private Passage passage = null!;
    private Func<Rect>? room;
    private bool? turned;
    private Rect goal;
    private float rise;

    private float Scale => Transform.Parent!.LossyScale.X;

    /// <param name="room">The part of the window that it keeps to, in pixels; none is all of it.</param>
    /// <param name="widest">Where its lines break.</param>
    public static SceneObject Make(Func<Rect>? room = null, float widest = WidestLine)
    {
        SceneObject picture = SceneObject.Loose("Frame", rect: true).Cover();
        SceneObject words =
            Body("", Look.Color.TextOnCream).Heavy().Center().Size(widest, 0).Pin(.5f, .5f, 0, -Tail / 2);
        SceneObject body = SceneObject.Loose("Body", rect: true).Holding(picture, words).Pin(0, 1);
        SceneObject root = SceneObject.Loose("Talkbox", rect: true).Holding(body).Size(0).Pin(0, 1);

        Image frame = picture.Add(new Image { Sprite = Content.Sprite("look/ui/bubble"), Hit = false });
        TextMargins text = body.Add(new TextMargins
        {
            target = body.Rect,
            textMesh = words.Get<Label>(),
            marging = Margins,
            minSize = Smallest,
            maxWidth = widest,
        });
        Talkbox talkbox = root.Add(new Talkbox { text = text });
        TalkBubble look = root.Add(new TalkBubble
        {
            talkbox = talkbox,
            body = body.Rect!,
            frame = frame,
            room = room,
            group = root.Add(new CanvasGroup { Hit = false }),
            passage = root.Add<Passage>(),
            veil = body.Add(new CanvasGroup { Hit = false }),
        });
        talkbox.onInitialized.Bind(look.Appear);
        talkbox.onShow.Bind(look.Appear);
        talkbox.onNormal.Bind(() => frame.Color = Color.White);
        talkbox.onWhisper.Bind(() => frame.Color = Look.Color.TextSoft);
        talkbox.onClose.Bind(look.Vanish);
        return root;
    }

    /// <summary>Adds the places of all bubbles, in pixels of the window.</summary>
    public static void ListAll(List<Rect> places)
    {
        foreach (Talkbox bubble in Talkbox.List)
        {
            if (bubble.Object.Get<TalkBubble>() is not { turned: not null, goal: var place } shown) continue;
            float scale = shown.Scale;
            places.Add(new(place.X * scale, place.Y * scale, place.Width * scale, place.Height * scale));
        }
    }

    protected override void OnEnabled() => CameraEvent.AddEvent(Arrange, order: 1);

    protected override void OnDisabled() => CameraEvent.RemoveEvent(Arrange);

    private void Appear()
    {
        frame.Color = Color.White;
        veil.Alpha = 1;
        turned = null;
        goal = default;
        rise = 0;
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
        float scale = Scale, margin = Look.Space.Tight;
        Rect window = room?.Invoke() ?? new(0, 0, Screen.Width, Screen.Height);
        Rect within = Rect.FromEdges(window.X / scale + margin, 0, window.XMax / scale - margin, window.YMax / scale);
        Vector2 speaker = new Vector2(Transform.Position.X, Transform.Position.Y) / scale;

        bool first = turned is null;
        turned ??= Turns(speaker, within);
        frame.Transform.LocalScale = new(turned.Value ? -1 : 1, 1, 1);

        Rect low = Lowest(speaker, within, turned.Value), high = AboveOlder(low);
        float wanted = high.YMax <= within.YMax ? high.Y - low.Y : 0;
        rise = first ? wanted : Approach(rise, wanted);
        goal = low with { Y = low.Y + wanted };
        body.AnchoredPosition = new Vector2(low.X, low.Y + rise) - speaker;
        HideCovered();
        if (!IsUnderNewer()) veil.Alpha = Approach(veil.Alpha, 1);
    }

    private static float Approach(float from, float to) =>
        float.Lerp(from, to, 1 - MathF.Exp(-Clock.UnscaledDelta / RiseSeconds));

    private static bool Covers(Rect a, Rect b) =>
        a.X < b.XMax && b.X < a.XMax && a.Y + Tail < b.YMax && b.Y + Tail < a.YMax;

    private static TalkBubble? Of(int index) => Talkbox.List[index].Object.Get<TalkBubble>();

    /// <summary>To the left, where the right has no room, or where only the left is free of other bubbles.</summary>
    private bool Turns(Vector2 speaker, Rect within)
    {
        float reach = body.SizeDelta.X - TailX;
        if (speaker.X + reach > within.XMax) return true;
        Rect right = Lowest(speaker, within, left: false), left = Lowest(speaker, within, left: true);
        return speaker.X - reach >= within.X && AboveOlder(left).Y < AboveOlder(right).Y;
    }

    /// <summary>Over the life bar; under a low ceiling it sinks, and moves aside to leave the face free.</summary>
    private Rect Lowest(Vector2 speaker, Rect within, bool left)
    {
        Vector2 size = body.SizeDelta;
        float y = Math.Clamp(within.YMax - size.Y, speaker.Y - DeepestSink, speaker.Y + AboveBar);
        float aside = Math.Clamp(2 * (speaker.Y - Tail - y), 0, BesideFace) - TailX;
        float x = left ? speaker.X - aside - size.X : speaker.X + aside;
        return new(new(MathF.Max(within.X, MathF.Min(x, within.XMax - size.X)), y), size);
    }

    private Rect AboveOlder(Rect mine)
    {
        for (int i = 0; i < Talkbox.List.Count && Talkbox.List[i] != talkbox; i++)
            if (Of(i) is { goal: var other } && Covers(mine, other)) mine = mine with { Y = other.YMax - Tail / 2 };
        return mine;
    }

    /// <summary>At once: of two lines over each other none could be read.</summary>
    private void HideCovered()
    {
        for (int i = 0; i < Talkbox.List.Count && Talkbox.List[i] != talkbox; i++)
            if (Of(i) is { } older && Covers(older.goal, goal)) older.veil.Alpha = 0;
    }

    private bool IsUnderNewer()
    {
        for (int i = Talkbox.List.Count - 1; i >= 0 && Talkbox.List[i] != talkbox; i--)
            if (Of(i) is { } newer && Covers(goal, newer.goal)) return true;
        return false;
    }
}
