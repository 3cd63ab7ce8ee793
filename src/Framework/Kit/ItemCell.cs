using Engine;

namespace Brix.Kit;

/// <summary>
/// The square in which an item stands: grade by frame and corner marks, picture, level lower left, count lower right, a
/// tag upper right. What is empty isn't shown; what the player doesn't own is pale under a lock.
/// </summary>
public sealed class ItemCell : Component
{
    internal const float GradeHeight = -2;

    private const float BelowTag = -25;

    public required SceneObject TagPart { get; init; }
    public required SceneObject Lock { get; init; }
    public required SceneObject Rim { get; init; }
    public required Image Frame { get; init; }
    public required Image Picture { get; init; }
    public required Label LevelText { get; init; }
    public required Label CountText { get; init; }

    /// <summary>Upper right, or below the tag that stands there.</summary>
    public required Label GradeText { get; init; }

    /// <summary>1 to 8; 0 is an empty place.</summary>
    public int Grade
    {
        get;
        set
        {
            field = value is >= 0 and <= 8
                ? value
                : throw new ArgumentOutOfRangeException(nameof(value), value,
                    "Grades go from 1 to 8; 0 is an empty cell.");
            Frame.Sprite = Parts.Frame(value == 0 ? "cell_empty" : Look.Grades[value - 1].Frame);
        }
    }

    public string? Icon
    {
        get;
        set
        {
            field = value;
            Picture.Enabled = value != null;
            if (value != null) Picture.Sprite = Content.Sprite(Parts.IconKey(value));
        }
    }

    public string Tag
    {
        get => TagPart.GetBelow<Label>(inactive: true)!.Text;
        set
        {
            TagPart.GetBelow<Label>(inactive: true)!.Text = value;
            TagPart.Active = value.Length > 0;
            RectTransform grade = GradeText.Object.Rect!;
            float height = TagPart.Active ? BelowTag : GradeHeight;
            grade.AnchoredPosition = grade.AnchoredPosition with { Y = height };
        }
    }

    public bool Owned
    {
        get;
        set
        {
            field = value;
            Picture.Color = Color.White.WithAlpha(value ? 1 : .35f);
            Lock.Active = !value;
        }
    } = true;

    /// <summary>The chosen one has a cream rim.</summary>
    public bool Chosen { get => Rim.Active; set => Rim.Active = value; }

    /// <summary>An awakened partner's stars stand below his level: close together they leave him his face.</summary>
    public void MakeRoomForStars()
    {
        const float closely = .8f;
        LevelText.Style = LevelText.Style with { LineHeight = closely };
        LevelText.Object.Rect!.AnchoredPosition = new(12, 7);
    }

    /// <summary>Leaves the upper right corner to a red dot, and the left one to the marks of the grade.</summary>
    /// <param name="tag">How far the tag moves. A long one must leave the marks in sight.</param>
    public void MakeRoomForDot(float tag = 17)
    {
        Shift(GradeText.Object.Rect!, -26);
        Shift(TagPart.Rect!, -tag);

        static void Shift(RectTransform part, float x) => part.AnchoredPosition = part.AnchoredPosition with { X = x };
    }
}
