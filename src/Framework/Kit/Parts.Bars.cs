using Engine;

namespace Brix.Kit;

/// <summary>
/// Gold for progress, leaf for experience and friends' life, coral for enemies' life, sky for a count below its goal.
/// </summary>
public enum BarColor { Gold, Leaf, Coral, Sky }

public static partial class Parts
{
    internal const float BarInset = 3;

    public static SceneObject Bar(BarColor color, float value, float height = 32)
    {
        // The frames are drawn for bars of 40.
        float scale = height / 40;
        SceneObject filling = Framed("progress_fill_" + color.ToString().ToLowerInvariant(), "Filling"),
            bar = Framed("progress_track", "Bar", filling).Height(height);
        foreach (Image image in bar.GetAllBelow<Image>()) (image.FrameScale, image.Hit) = (scale, false);
        RectTransform rect = filling.Rect!;
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (new(0, 0), new(0, 1), new(0, .5f));
        (rect.OffsetMin, rect.OffsetMax) = (new(BarInset, BarInset + 1), new(BarInset, -BarInset));
        bar.Add<BarFill>(b => (b.Filling, b.Value) = (rect, value));
        return bar;
    }

    public static SceneObject SliderBar(float value, Action<float>? changed = null)
    {
        SceneObject filling = Framed("progress_fill_gold", "Filling"),
            track = Framed("progress_track", "Track", filling);
        SceneObject knob = New("Knob"), part = New("Slider").Holding(track, knob).Height(64);
        track.Rect!.Fill(new(0, 12, 0, 12));
        filling.Rect!.Fill(new(BarInset, BarInset, BarInset, BarInset + 1));
        knob.Add<Image>(i => (i.Sprite, i.Hit) = (Frame("slider_knob"), false));
        RectTransform at = knob.Rect!;
        (at.AnchorMin, at.AnchorMax, at.SizeDelta, at.AnchoredPosition) = (new(0, .5f), new(0, .5f), new(64), default);
        part.Add<HitArea>(h => h.HitMargin = 12);
        part.Add<FocusRim>();
        Slider slider = part.Add<Slider>(s => (s.Fill, s.Knob) = (filling, knob));
        slider.SetQuietly(value);
        if (changed != null) slider.Changed.Bind(changed);
        return part;
    }
}
