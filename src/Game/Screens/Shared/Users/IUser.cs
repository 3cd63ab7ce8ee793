namespace Brix;

/// <summary>Base of the pooled rows that show another player: in chat, among friends and blocks, in rankings.</summary>
public abstract class IUser : BrixObject
{
    /// <summary>Without it the row stays live whoever releases it.</summary>
    public bool releaseOnDisable { get; set; } = true;

    public abstract string UserID { get; }
    public abstract string Nickname { get; }
    public abstract string IconName { get; }
    public abstract long Ranking { get; }

    /// <summary>The player as the chat stores him in its lists.</summary>
    public ListObject List => [Nickname, IconName, Ranking];

    public override void Release()
    {
        if (releaseOnDisable) base.Release();
    }
}
