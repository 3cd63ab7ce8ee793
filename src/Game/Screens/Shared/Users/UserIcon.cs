using System.Globalization;
using Brix.Server;
using Engine;

namespace Brix.Q5;

/// <summary>A player's face, with the badge of his place in the ranking.</summary>
public sealed class UserIcon : Component
{
    /// <summary>From this place on nobody has a badge.</summary>
    private const int Unranked = 100000;

    public enum Target { 주인공, 파트너A, 파트너B, Manual }

    public required Image icon { get; init; }
    public Image? grade { get; set; }

    /// <summary>Whose face it shows by itself.</summary>
    public Target target { get; set; }

    /// <summary>The face that was picked since the icon was enabled.</summary>
    public string CharacterName { get; private set; } = "";

    /// <summary>Counted from 0; −1 is none.</summary>
    public long Ranking { get; private set; } = -1;

    public string TargetID => target switch
    {
        Target.주인공 => IconName(Player.User),
        Target.Manual => "",
        _ => Player.User.List("동료선택").String(target - Target.파트너A, "")!,
    };

    public static string IconName(DictionaryReader user) => BlackboardQ5.IconName(user);

    public static Sprite? GetRankGrade(int ranking, BlackboardNet.RankType type) =>
        ranking is < 0 or >= Unranked ? null
            : GetGradeSprite(BlackboardNet.RankToGrade(type, BlackboardQ5.Cache.Table("Manager"), ranking));

    public static Sprite? GetGradeSprite(int grade) => SpriteAtlasLoader.GetSprite("Icon", $"IconGrade{grade:00}");

    public void SetIcon(string name)
    {
        if (name.Length > 0) Show(icon, SpriteAtlasLoader.GetSprite("Icon", "Character" + name));
    }

    /// <summary>Takes the face that a choice is named after.</summary>
    public void SetIcon(SceneObject picked) => SetIcon(CharacterName = picked.Name);

    public void SetGradeIcon(int ranking)
    {
        Ranking = ranking;
        if (grade is not null) Show(grade, GetRankGrade(ranking, BlackboardNet.RankType.Normal));
    }

    public void SetGradeIcon(string ranking) =>
        SetGradeIcon(ranking.Length == 0 ? -1 : int.Parse(ranking, CultureInfo.InvariantCulture));

    public void ForceUpate() => SetIcon(TargetID);

    protected override void OnEnabled() => ForceUpate();

    protected override void OnDisabled() => CharacterName = "";

    private static void Show(Image image, Sprite? sprite)
    {
        image.Sprite = sprite;
        image.Enabled = sprite is not null;
    }
}
