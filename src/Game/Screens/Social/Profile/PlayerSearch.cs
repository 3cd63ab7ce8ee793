namespace Brix;

/// <summary>Fetches another player's document, for his profile or for a duel.</summary>
internal static class PlayerSearch
{
    /// <param name="id">Empty to search by the nickname.</param>
    /// <param name="answered">An unknown player is a success without data.</param>
    public static void Ask(string id, string nickname, Action<Web.Result> answered)
    {
        string request = Json.Serialize(new DictionaryObject { ["ID"] = id, ["Nickname"] = nickname });
        ApiGateway.Instance!.SendToWeb("GetUser", request, showLoding: true, answered);
    }

    public static void TellNotFound(string nickname) =>
        Toast.Refuse(Words.Of("네트워크/닉네임검색실패", PlayerWords.Untagged(nickname)));
}
