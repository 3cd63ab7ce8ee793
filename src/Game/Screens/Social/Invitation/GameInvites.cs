using Brix.Server;
using Engine;

namespace Brix.Q5;

/// <summary>
/// Hands an invitation to the device's way of sharing, and asks for the day's gift once that reports back.
/// </summary>
public sealed class GameInvites : Component
{
    private const string Fallback = "Come along on the Lantern Parade!";

    private bool _IsInvites;

    /// <summary>Where the invitation's text is found.</summary>
    public DataReference linkref { get; set; }

    public required Button Okbtn { get; init; }

    /// <summary>Raised when the gift is known to be taken.</summary>
    public SceneEvent onTaken { get; } = new();

    private string Text => linkref.Get("") is { Length: > 0 } own
        ? own
        : $"{Fallback} {Initialization.instance?.AppStore.marketUrl}".Trim();

    public void OnInviteClick()
    {
        _IsInvites = true;
        DeviceServices.Sharing.Share(Text, _ => Return());
    }

    /// <summary>For another friend on the same day.</summary>
    public void InviteAgain() => DeviceServices.Sharing.Share(Text, _ => { });

    public void OnRewarded() => Press.Send("GameInivtes", onResult: _ => Close());

    /// <summary>Offers the day's gift, unless it was taken.</summary>
    public void Offer()
    {
        Okbtn.Interactable = true;
        if (Player.HasMask(BlackboardNet.UserMask.게임초대보상)) Close();
    }

    protected override void OnStarted()
    {
        _IsInvites = false;
        Offer();
    }

    /// <summary>A sheet that never reports back ends when the player is back.</summary>
    protected override void OnPause(bool paused)
    {
        if (!paused) Return();
    }

    private void Return()
    {
        if (!_IsInvites) return;
        _IsInvites = false;
        OnRewarded();
    }

    private void Close()
    {
        Okbtn.Interactable = false;
        onTaken.Raise();
    }
}
