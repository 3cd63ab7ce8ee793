using Engine;

namespace Brix.Q5;

/// <summary>The row of a player in one of the chat's lists. It is named after his account.</summary>
public abstract class ListedUser : IUser
{
    public required Label NickNameText { get; init; }
    public required UserIcon Icon { get; init; }
    public string Charicon { get; private set; } = "";

    public override string UserID => Object.Name;
    public override string Nickname => NickNameText.Text;
    public override string IconName => Charicon;
    public override long Ranking => Icon.Ranking;

    public virtual void OnSetData(string nickname, int ranking, string icon)
    {
        NickNameText.Text = PlayerWords.OneLine(nickname);
        Charicon = icon;
        Icon.SetGradeIcon(ranking);
        // Without a name the face of the row's last player would stay.
        Icon.icon.Enabled = false;
        Icon.SetIcon(icon);
    }

    /// <param name="entry">Nickname, icon and ranking.</param>
    internal void Fill(string id, ListObject entry)
    {
        Object.Name = id;
        Object.ToFront();
        OnSetData(entry.String(0, ""), entry.Int(2), entry.String(1, ""));
    }
}
