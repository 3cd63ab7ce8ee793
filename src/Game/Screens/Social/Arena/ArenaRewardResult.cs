using Brix.UI;
using Engine;

namespace Brix.Q5;

/// <summary>How a duel ended: who fought, the points after it, and the goods that it paid.</summary>
public sealed class ArenaRewardResult : Component
{
    public const string Address = "Screens/ArenaRewardResult";

    /// <summary>Of a win, and of a loss.</summary>
    public required SceneObject[] Titleobjs { get; init; }

    public required GoodsList Item { get; init; }
    public required Label UserPointText { get; init; }

    /// <summary>The player's, and the opponent's.</summary>
    public required Label[] UserNames { get; init; }

    public required Image[] Icons { get; init; }

    /// <param name="list">What "ArenaClear" gave back: won, the change of points, then goods.</param>
    public void SetData(ListObject list)
    {
        bool won = list.Bool(0);
        long change = list.Long(1);
        DictionaryReader user = Player.User, record = user.Dictionary("아레나");
        Titleobjs[0].Active = won;
        Titleobjs[1].Active = !won;
        UserPointText.Text =
            $"{record.Long("승점")}P <color=#{(won ? "00FF00" : "FF4747")}>{(won ? "+" : "")}{change}</color>";
        ListObject goods = [.. list.Skip(2)];
        Item.Show(goods);

        ListReader opponent = Tables.Of("Challengers").Dictionary(record.List("상대").String(1, "")!).List("Info");
        Show(0, user.String("Nickname", "")!, user.String("CreatureID", "")!);
        Show(1, opponent.String(Ranker.InfoNickname, "")!, Ranker.GetIconName(opponent.List(Ranker.InfoEquipment)));
    }

    private void Show(int side, string nickname, string face)
    {
        UserNames[side].Text = nickname;
        Icons[side].Sprite = Ranker.GetIcon(face);
    }
}
