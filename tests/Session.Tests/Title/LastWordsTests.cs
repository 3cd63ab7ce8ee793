/*
 * Checks the message for a player whose game can't start: his own language first, then English,
 * then the place of the log.
 */
using Brix;
using Engine;
using Engine.Backend;
using Game.Tests.Session;

namespace Game.Tests.Title;

public sealed class LastWordsTests : SessionTest
{
    /// <summary>
    /// In English the sentence stands only once, as the translation would merely repeat it.
    /// </summary>
    [Theory]
    [InlineData("ko", "창을 열 화면이 없어요. 데스크톱에 로그인한 다음 게임을 시작해 주세요.\n\nno display\n\nThe log has more: log.txt")]
    [InlineData("en", "no display\n\nThe log has more: log.txt")]
    public void They_are_in_the_players_language_and_always_in_english(string language, string told)
    {
        new Setup { Languages = [new("ko", ""), new("en", "")], CurrentISO = language }.Initialize();
        BackendFault fault = new(BackendFault.Reason.NoDisplay, "no display");
        Assert.Equal(told, LastWords.Of(fault, understood: true, "log.txt"));
    }
}
