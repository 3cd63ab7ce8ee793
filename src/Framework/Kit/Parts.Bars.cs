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
        foreach (Image image in bar.GetAllBelow<Image>())
        {
            image.FrameScale = scale;
            image.Hit = false;
        }
        RectTransform rect = filling.Rect!;
        rect.AnchorMin = new(0, 0);
        rect.AnchorMax = new(0, 1);
        rect.Pivot = new(0, .5f);
        rect.OffsetMin = new(BarInset, BarInset + 1);
        rect.OffsetMax = new(BarInset, -BarInset);
        bar.Add(new BarFill { Filling = rect, Value = value });
        return bar;
    }

    public static SceneObject SliderBar(float value, Action<float>? changed = null)
    {
        SceneObject filling = Framed("progress_fill_gold", "Filling"),
            track = Framed("progress_track", "Track", filling);
        SceneObject knob = New("Knob"), part = New("Slider").Holding(track, knob).Height(64);
        track.Rect!.Fill(new(0, 12, 0, 12));
        filling.Rect!.Fill(new(BarInset, BarInset, BarInset, BarInset + 1));
        knob.Add<Image>(i =>
        {
            i.Sprite = Frame("slider_knob");
            i.Hit = false;
        });
        RectTransform at = knob.Rect!;
        at.AnchorMin = new(0, .5f);
        at.AnchorMax = new(0, .5f);
        at.SizeDelta = new(64);
        at.AnchoredPosition = default;
        part.Add<HitArea>(h => h.HitMargin = 12);
        part.Add<FocusRim>();
        Slider slider = part.Add<Slider>(s =>
        {
            s.Fill = filling;
            s.Knob = knob;
        });
        slider.SetQuietly(value);
        if (changed != null) slider.Changed.Bind(changed);
        return part;
    }
}
