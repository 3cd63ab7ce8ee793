using Brix.Q5;
using Brix.Server;
using Engine;

namespace Brix.UI;

/// <summary>One player in a ranking, among the challengers or in a profile.</summary>
public sealed class Ranker : IUser
{
    /// <summary>The places in the list that describes a player.</summary>
    internal const int InfoLevel = 0, InfoField = 1, InfoNickname = 2, InfoEquipment = 3;

    private const int CostumeEntry = 3, IconEntry = 4;
    private string userID = "", iconName = "";
    private long rank = -1;

    public Label? ranking { get; set; }
    public required Image icon { get; init; }
    public required Label nickname { get; init; }
    public required Image grade { get; init; }
    public required Label lv { get; init; }
    public Label? stage { get; set; }
    public Label? point { get; set; }

    /// <summary>Whether the row is somebody else's, whose profile can be looked at.</summary>
    public SceneEvent<bool> onEnableInfo { get; } = new();

    public long score { get; private set; }
    public override string UserID => userID;
    public override string Nickname => nickname.Text;
    public override string IconName => iconName;

    /// <summary>Counted from 0; −1 is none.</summary>
    public override long Ranking => rank;

    // Rows are filled as they come into sight, when another list may have asked since.
    private BlackboardNet.RankType Mode =>
        (Object.GetUp<Rankers>(inactive: true) ?? Rankers.Current)?.Mode ?? BlackboardNet.RankType.Normal;

    public static string GetIconName(ListReader equipments) =>
        equipments.String(IconEntry, "") is { Length: > 0 } chosen ? chosen : equipments.String(CostumeEntry, "")!;

    /// <summary>The face of that name. Other players may name one that there is not.</summary>
    public static Sprite? GetIcon(string name) => FaceOf(name) ?? FaceOf(OtherPlayer.Face(name));

    /// <summary>What a row tells of a player whose document is here: his face also when he never chose one.</summary>
    internal static ListObject InfoOf(DictionaryReader user)
    {
        ListObject info = BlackboardNet.UserToRankerInfo(user);
        info[InfoEquipment] = new ListObject { "", "", "", "", UserIcon.IconName(user) };
        return info;
    }

    /// <param name="userID">Empty for the player's own row.</param>
    /// <param name="ranking">The position as it is written.</param>
    public void SetRangking(string userID, int rank, long score, string ranking, ListReader info)
    {
        this.userID = userID;
        this.rank = rank;
        this.score = score;
        this.ranking?.Text = ranking;
        iconName = GetIconName(info.List(InfoEquipment));
        icon.Sprite = GetIcon(iconName);
        icon.Enabled = true;
        nickname.Text = info.String(InfoNickname, "")!;
        lv.Text = Numbers.Level(info.Int(InfoLevel));
        grade.Sprite = UserIcon.GetRankGrade(rank, Mode);
        grade.Object.Active = grade.Enabled = grade.Sprite is not null;
        int field = Stages.FurthestOf(info.String(InfoField, ""));
        stage?.Text = Words.Of("필드표시/짧게", BlackboardNet.ChapterIndex(field) + 1, BlackboardNet.FieldIndex(field) + 1);
        point?.Text = $"{score:N0}";
        onEnableInfo.Raise(userID.Length > 0);
    }

    private static Sprite? FaceOf(string name) => SpriteAtlasLoader.GetSprite("Icon", "Character" + name);
}
