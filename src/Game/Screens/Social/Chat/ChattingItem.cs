using Brix.Server;
using Engine;
using Element = Brix.Q5.Chattings.Element;

namespace Brix.Q5;

/// <summary>
/// One line of the chat: who said it, the words, and how long ago. The player's own stand on the right.
/// </summary>
public sealed class ChattingItem : IUser
{
    private const int Minute = 60, Hour = 60 * Minute, Day = 24 * Hour;

    private string iconName = "";
    private int ranking = -1;
    private long epoch = -1;

    /// <summary>One of the two ways in which a line is laid out.</summary>
    public sealed record Side(SceneObject Part, Label Time, Label Text);

    public required Side Other { get; init; }
    public required Side Own { get; init; }
    public required Button face { get; init; }
    public required Image icon { get; init; }
    public required Image grade { get; init; }
    public required Label nickname { get; init; }
    public required Label server { get; init; }

    public Label time => (Reserve ? Own : Other).Time;
    public Label text => (Reserve ? Own : Other).Text;

    /// <summary>Whether it is laid out as the player's own.</summary>
    public bool Reserve
    {
        get => Own.Part.Active;
        set
        {
            Own.Part.Active = value;
            Other.Part.Active = !value;
        }
    }

    public ListObject? Record { get; private set; }

    public override string UserID => Object.Name;
    public override string Nickname => nickname.Text;
    public override string IconName => iconName;
    public override long Ranking => ranking;

    public static string TimeString(long seconds) => seconds switch
    {
        < 1 => "",
        < Minute => Words.Of("시간/x초전", seconds),
        < Hour => Words.Of("시간/x분전", seconds / Minute),
        < Day => Words.Of("시간/x시간전", seconds / Hour),
        _ => Words.Of("시간/x일전", seconds / Day),
    };

    public void SetChatting(ListObject record)
    {
        Record = record;
        bool isDialog = Chattings.IsDialog(record);
        iconName = Read(Element.아이콘);
        icon.Sprite = SpriteAtlasLoader.GetSprite("Icon", "Character" + iconName)
            ?? SpriteAtlasLoader.GetSprite("Icon", iconName);
        icon.Enabled = icon.Sprite is not null;
        // A player without a known face still has its place, which leads to his profile.
        face.Object.Active = icon.Enabled || !isDialog;
        face.Enabled = !isDialog;

        ranking = record.Int((int)Element.랭킹, -1);
        grade.Sprite = UserIcon.GetRankGrade(ranking, BlackboardNet.RankType.Normal);
        grade.Object.Active = grade.Enabled = grade.Sprite is not null;
        nickname.Text = Read(Element.이름);
        server.Object.Active = !isDialog;
        if (!isDialog) server.Text = Words.Of("채팅/서버", Read(Element.서버, Web.BaseServer));

        string userID = Read(Element.UserID);
        if (userID.Length > 0) Object.Name = userID;
        Reserve = userID.Length > 0 && userID == Account.User;
        text.Text = Read(Element.텍스트);
        epoch = record.Long((int)Element.시간);
        UpdateTime();
        Object.ToFront();

        string Read(Element place, string otherwise = "") => PlayerWords.OneLine(record.String((int)place, otherwise));
    }

    public void UpdateTime() => time.Text = TimeString(Web.Timer.Epoch - epoch);
}
