using System.Numerics;
using Brix.Kit;
using Engine;

namespace Brix;

public static partial class SceneServices
{
    private const float ToastTop = 480, ToastWidth = 900, ToastRise = 24, ToastGap = 12, LetterTime = 75;

    /// <summary>The frame of the popup or sheet in which the pointer is.</summary>
    private static SceneObject? FrameAtPointer =>
        HitTest.At(Input.Position)?.GetUp<PopupWindow>()?.Object.GetBelow<PartSound>()?.Object;

    private static SceneObject Toasts() => Parts.New("Toasts").Cover().Holding(Toast());

    /// <summary>
    /// Above the popup or sheet in which the pointer is, or on a popup's head, so that it covers nothing that can be
    /// pressed. A sheet that fills the height leaves it to the scene, and without one it comes up on the side that was
    /// pressed.
    /// </summary>
    /// <returns>How far from the window's middle, and from its upper edge.</returns>
    private static Vector2 ToastPlace(SceneObject toast)
    {
        SceneObject layer = toast.Parent!;
        Rect room = layer.Rect!.Rect;
        Vector2 window = new(Screen.Width, Screen.Height);
        WindowFit fit = Look.Reference.Fit;
        SceneObject? frame = FrameAtPointer;
        if (frame?.GetUp<Canvas>() is { } canvas)
        {
            Rect area = frame.Rect!.Rect;
            Vector2 edge = canvas.ToScreen(frame.Rect.ToWorld(new(area.Center.X, area.YMax, 0)));
            Vector2 at = HitTest.ToElement(layer, edge) ?? default;
            float above = room.YMax - at.Y;
            // Above a tall sheet there is the top bar alone, and what it tells is worth reading just now.
            bool onHead = above < Look.Layout("tallSheet").Y + 1;
            if (above > 1)
            {
                float top = onHead ? above : FreeTop(toast, at.X, above);
                return new(BesideClose(toast, frame, at.X, top) - room.Center.X, top);
            }
        }
        bool beside = frame is not null || Input.Position.X < fit.Column(window).X * fit.Scale(window);
        Rect side = beside ? fit.Scene(window) : fit.Column(window);
        float middle = side.Center.X - room.Width / 2;
        return new(middle, FreeTop(toast, room.Center.X + middle, room.Height));
    }

    /// <summary>A long one makes room for the window's close button.</summary>
    private static float BesideClose(SceneObject toast, SceneObject frame, float middle, float top)
    {
        if ((frame.Find("Head") ?? frame).Find("Close") is not { } close) return middle;
        toast.GetUp<Canvas>()!.SettleLayout();
        Vector2 size = toast.Rect!.Rect.Size;
        Rect place = OnLayer(toast.Parent!, HitTest.AreaOf(close));
        float upper = toast.Parent!.Rect!.Rect.YMax - top;
        return upper > place.Y && upper - size.Y < place.YMax
            ? MathF.Min(middle, place.X - ToastGap - size.X / 2)
            : middle;
    }

    private static Rect OnLayer(SceneObject layer, Rect area)
    {
        Vector2 low = HitTest.ToElement(layer, area.Position) ?? default,
            high = HitTest.ToElement(layer, area.Position + area.Size) ?? default;
        return Rect.FromEdges(low.X, low.Y, high.X, high.Y);
    }

    /// <summary>
    /// The height nearest to the usual one at which a toast hides neither what was pressed nor what stands over the
    /// scene.
    /// </summary>
    /// <param name="above">How far from the window's upper edge its foot may come.</param>
    private static float FreeTop(SceneObject toast, float middle, float above)
    {
        SceneObject layer = toast.Parent!;
        toast.GetUp<Canvas>()!.SettleLayout();
        (float width, float height) = (toast.Rect!.Rect.Width, toast.Rect.Rect.Height);
        float touch = Look.Space.Touch * Look.Reference.Fit.Scale(new(Screen.Width, Screen.Height));
        Rect pressed = new(Input.Position - new Vector2(touch / 2), new(touch));
        (float Top, float Foot)[] taken =
        [
            .. from cover in Covers(toast).Append(pressed)
               let place = OnLayer(layer, cover)
               where place.Height > 1 && place.X < middle + width / 2 && place.XMax > middle - width / 2
               let edge = layer.Rect!.Rect.YMax
               select (edge - place.YMax - ToastGap, edge - place.Y + ToastGap),
        ];
        float usual = MathF.Min(ToastTop, above - height - ToastGap);
        // Right above or below one of them, unless the usual place is free.
        return taken.SelectMany(cover => (float[])[cover.Top - height, cover.Foot]).Prepend(usual)
            .Where(top => top >= 0 && top + height < above
                && taken.All(cover => top + height < cover.Top + 1 || top > cover.Foot - 1))
            .DefaultIfEmpty(usual).MinBy(top => MathF.Abs(top - usual));
    }

    private static SceneObject Toast()
    {
        SceneObject part = Parts.ToastFrame("").Padded(new(38, 16))
            .With<LayoutItem>(i =>
            {
                i.Height = null;
                i.MaxWidth = ToastWidth;
            })
            .Pin(.5f, 0, 0, ToastTop).Fitted().Get(out Label label);
        CanvasGroup group = part.Add<CanvasGroup>(g => g.Hit = false);
        Passage passage = part.Add<Passage>();
        Vector2 place = default;
        SceneObject? below = null;
        part.Add<Toast>(toast => toast.onShow.Bind(text =>
        {
            label.Text = text;
            Place();
            passage.Play(Look.Motion.ToastIn, Easing.Out, Show, () =>
                passage.Play(TimeToRead(text), Easing.Linear, _ => Show(1), () =>
                    passage.Play(Look.Motion.ToastOut, Easing.In, share => Show(1 - share), toast.Hide)));
        }));
        return part;

        static float TimeToRead(string text) => MathF.Max(Look.Motion.ToastStay, LetterTime * text.Length);

        void Show(float share)
        {
            group.Alpha = share;
            // Another window may have opened under it, or the one that it stood at has gone from what it covers now.
            if (FrameAtPointer is { } frame && IsOver(HitTest.AreaOf(frame))
                || below is { ActiveInHierarchy: false } && Covers(part).Any(IsOver)) Place();
            part.Rect!.AnchoredPosition = new(place.X, -place.Y - ToastRise * (1 - share));
        }

        void Place()
        {
            below = FrameAtPointer;
            place = ToastPlace(part);
        }

        bool IsOver(Rect area) => area.Intersect(HitTest.AreaOf(part)) is { Width: > 0, Height: > 0 };
    }

    /// <summary>What a toast over the scene must leave free.</summary>
    private static List<Rect> Covers(SceneObject toast)
    {
        List<Rect> covers = [];
        toast.Get<Toast>()!.ListCovers?.Invoke(covers);
        return covers;
    }

    private static SceneObject Touches()
    {
        SceneObject layer = Parts.New("Touches").Cover();
        layer.Add(new TouchEffect { effect = SceneObject.Template(Touch) });
        return layer;
    }

    /// <summary>A small ring that opens and is gone before anybody looks at it.</summary>
    private static SceneObject Touch()
    {
        SceneObject ring = Parts.Icon("look/effects/ring", TouchSize).Get(out Image image);
        Passage passage = ring.Add<Passage>();
        SceneEvent shown = new();
        shown.Bind(() => passage.Play(TouchTime, Easing.Out, share =>
        {
            image.Shade = Color.White.WithAlpha(TouchStrength * (1 - share));
            ring.Transform.LocalScale = new(.3f + .7f * share);
        }, () => ring.Active = false));
        ring.Add<BehaviourEvent>(e => e.events.Add(new(BehaviourEvent.Behaviour.Enable, shown)));
        return ring;
    }

    /// <summary>
    /// Takes the screen from the pointer at once, but is seen only when it takes longer than a moment.
    /// </summary>
    private static SceneObject Busy()
    {
        SceneObject text = Parts.Body("").Heavy().Center().Get(out Label label);
        SceneObject sign = Parts.Well(Parts.Column(Look.Space.Tight, Turning(), text))
            .Padded(new(36, 28)).Aligned(.5f, .5f).Pin(.5f, .5f).Fitted();
        SceneObject part = Parts.New("Loading").Cover().Holding(sign);
        CanvasGroup group = sign.Add<CanvasGroup>();
        Passage passage = part.Add<Passage>();
        part.Add<HitArea>();
        part.Add<BehaviourEvent>(e =>
        {
            SceneEvent shown = new();
            shown.Bind(() => passage.Play(BusyTime, Easing.In, share => group.Alpha = share));
            e.events.Add(new(BehaviourEvent.Behaviour.Enable, shown));
        });
        part.Add<LoadingIcon>(icon => icon.onText.Bind(shown =>
        {
            label.Text = shown;
            text.Active = shown.Length > 0;
        }));
        return part;
    }

    private static SceneObject Watch()
    {
        SceneObject image = Parts.Dim(Turning().Pin(.5f, .5f)).Named("Image"),
            part = Parts.New("Watch").Cover().Holding(image);
        part.Add(new WatchLoading { image = image });
        return part;
    }

    private static SceneObject Turning()
    {
        SceneObject wheel = Parts.Icon("look/board/boost_sweep", 128);
        wheel.Add<Turn>();
        return wheel;
    }

    private const float BusyTime = 300, TouchTime = 260, TouchSize = 64, TouchStrength = .7f;

    private sealed class Turn : Component
    {
        private const float Speed = 180;

        protected override void OnFrame(float delta)
        {
            float angle = (Transform.LocalEulerAngles.Z - Speed * Clock.UnscaledDelta) % 360;
            Transform.LocalEulerAngles = new(0, 0, angle);
        }
    }
}
