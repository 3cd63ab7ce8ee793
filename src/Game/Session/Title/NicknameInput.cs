using Brix.Server;
using Engine;

namespace Brix;

/// <summary>Lets a guest choose his name. Whether it is free only the server knows.</summary>
public sealed class NicknameInput : Component
{
    private const string Guest = "Guest", Key = "Nickname";

    /// <summary>Where the two answers to the player are found.</summary>
    public DataReference nicknameChanged { get; set; }
    public DataReference badWordsWarning { get; set; }

    public SceneEvent onIsGuest { get; } = new();
    public SceneEvent onChangeSuccess { get; } = new();
    public SceneEvent onChangeFailed { get; } = new();

    private static string Nickname => Player.User.String(Key, "")!;

    public static bool IsGuest => Nickname.StartsWith(Guest, StringComparison.OrdinalIgnoreCase);

    public void CheckGuest()
    {
        if (IsGuest) onIsGuest.Raise();
    }

    public void SetNickname(string nickname)
    {
        if (nickname == Nickname) Finish(true);
        else if (BlackboardNet.CheckNickname(nickname, Data.Root.Dictionary("BadWords", true)) is not null)
            Finish(false);
        else
        {
            ApiGateway gateway = ApiGateway.Instance!;
            gateway.SendQueue();
            gateway.SendToWeb(Key, Json.Serialize(nickname), showLoding: true, answer =>
            {
                // Without an answer it is sent again, and nobody knows yet.
                if (answer.IsSuccess) Finish(Nickname == nickname);
            });
        }
    }

    protected override void OnEnabled() => CheckGuest();

    private void Finish(bool changed)
    {
        if (changed) Toast.Show(nicknameChanged.Get(""));
        else Toast.Refuse(badWordsWarning.Get(""));
        (changed ? onChangeSuccess : onChangeFailed).Raise();
        CheckGuest();
    }
}
