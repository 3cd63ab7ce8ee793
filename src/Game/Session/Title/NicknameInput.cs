/*
 * Checks a new name here first, then sends it through the gateway, and reports the outcome as a
 * toast and an event. The player's own document decides: if it holds the new name once the answer
 * is in, the change went through.
 */
using Brix.Server;
using Engine;

namespace Brix;

/// <summary>Lets a guest choose his name. Whether it is free only the server knows.</summary>
public sealed class NicknameInput : Component
{
    private const string Guest = "Guest", Key = "Nickname";

    /// <summary>Where the answers to the player are found.</summary>
    public DataReference nicknameChanged { get; set; }
    public DataReference badWordsWarning { get; set; }
    public DataReference takenWarning { get; set; }

    public SceneEvent onIsGuest { get; } = new();
    public SceneEvent onChangeSuccess { get; } = new();
    public SceneEvent onChangeFailed { get; } = new();

    private static string Nickname => Player.User.String(Key, "")!;

    public static bool IsGuest => Nickname.StartsWith(Guest, StringComparison.OrdinalIgnoreCase);

    public void CheckGuest()
    {
        if (IsGuest) onIsGuest.Raise();
    }

    /// <summary>
    /// The present name succeeds without a request. A name is refused without one if CheckNickname
    /// returns anything, or if ToJsonExtention makes something other than a string of it.
    /// </summary>
    public void SetNickname(string nickname)
    {
        if (nickname == Nickname) Succeed();
        else if (BlackboardNet.CheckNickname(nickname, Data.Root.Dictionary("BadWords", true)) is not null
            || JsonExtention.ToJsonExtention(nickname) is not string)
            Fail(badWordsWarning);
        else
        {
            ApiGateway gateway = ApiGateway.Instance!;
            gateway.SendQueue();
            gateway.SendToWeb(Key, Json.Serialize(nickname), showLoding: true, answer =>
            {
                // Without an answer it is sent again, and nobody knows yet.
                if (!answer.IsSuccess) return;
                // IsSuccess alone doesn't settle it, so the stored name is compared to tell
                // acceptance from refusal.
                if (Nickname == nickname) Succeed();
                else Fail(takenWarning);
            });
        }
    }

    protected override void OnEnabled() => CheckGuest();

    private void Succeed()
    {
        Toast.Show(nicknameChanged.Get(""));
        onChangeSuccess.Raise();
        CheckGuest();
    }

    /// <summary>
    /// CheckGuest runs after a refusal too, so onIsGuest is raised again while the name still
    /// begins with "Guest".
    /// </summary>
    private void Fail(DataReference reason)
    {
        Toast.Refuse(reason.Get(""));
        onChangeFailed.Raise();
        CheckGuest();
    }
}
