/*
 * Fills the chat with sample guests on the given game's server before GameScreen opens the page.
 * Hold lets them speak, with the server's clock moved on between the first messages, then sets up
 * a friend, a blocked guest, a request and a whisper, and at last steps the game.
 */
using Brix;
using Brix.Q5;
using Play;

namespace Gallery;

/// <summary>Brings other players to the gallery's server, who talk, whisper and ask for friendship.</summary>
internal static class SampleTalk
{
    public static void Hold(GamePlay play)
    {
        ChatGuest archer = Guest("별사탕", "D", 3), guard = Guest("주전자", "E", 40), healer = Guest("눈꽃마을", "C", 180);
        archer.Say("버섯 광산 5층 깬 사람 있나요?");
        play.Server.Clock.Pass(180);
        guard.Say("궁수 두 명이면 쉬워요. 방패는 꼭 들고 가세요, 보스가 등불을 던져요.");
        play.Server.Clock.Pass(540);
        ChatServer.Instance!.Message(Chattings.UserMessage(Chattings.Type.Chat, "고마워요! 지금 바로 가 볼게요"));
        healer.Say("초승달 곡도 재련 몇까지 하셨어요?");
        archer.Say("저는 2까지요. 골드 획득이 붙으면 영지 올리기 좋아요!");

        Chattings.Instance.SetFriend(guard.ID, ["주전자", "E", 40L]);
        // This guest takes no place, so the entry ends in -1 where the guard's has 40.
        Chattings.Instance.SetBlock(Guest("시끌이", "F").ID, ["시끌이", "F", -1L]);
        archer.Send("FriendRequest");
        healer.Whisper("아레나에서 만나면 살살 해 주세요");
        SteppedGame.Pass(10);

        ChatGuest Guest(string name, string face, int? place = null)
        {
            ChatGuest guest = new(play.Server, name, face);
            if (place is { } taken) guest.TakePlace(taken);
            return guest;
        }
    }
}
