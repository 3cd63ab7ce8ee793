/*
 * Builds a chat sheet from sample lines, and adds what is typed to the end of the list. The button
 * calls Submit on the field, and the Submitted handler does the rest: it appends the line, empties
 * the field and starts a coroutine that scrolls down. Nothing is sent or stored.
 */
using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;

namespace Gallery.Entries;

/// <summary>A tall sheet with a list that scrolls, and a field to write in: type Korean here.</summary>
public sealed class ChatPage : IEntry
{
    public string Name => "chat";

    public void Build(SceneObject canvas)
    {
        Layers(
            Sheet(
                Tabs(Room("전체"), Room("귓속말").Badged(), Room("친구"), Room("차단")),
                Scroll(30,
                    ChatLine("face_archer", 4, "별사탕", "A서버 · 12분 전", "버섯 광산 5층 깬 사람 있나요?"),
                    ChatLine("face_guard", 5, "주전자", "A서버 · 9분 전", "궁수 두 명이면 쉬워요. 방패는 꼭 들고 가세요, 보스가 등불을 던져요."),
                    Row(Icon("menu_summon", 64), Body("<color=#FFB273>달토끼</color> 님이 <color=#FFB273>새벽 곡도</color>를 얻었어요").GrowX()).Height(84),
                    ChatLine("방금", "고마워요! 지금 바로 가 볼게요"),
                    ChatLine("face_healer", 2, "눈꽃마을", "A서버 · 방금", "초승달 곡도 재련 몇까지 하셨어요?"),
                    ChatLine("face_archer", 4, "별사탕", "A서버 · 방금", "저는 2까지요. 골드 획득이 붙으면 영지 올리기 좋아요!")).Get(out ScrollView list),
                Line(16, Field("메시지를 입력하세요", limit: 60).GrowX().Height(100).Get(out InputField field), Primary("보내기", () => field.Submit()).Size(204, 104)))
            .Closable(() => { }).Cover(new(0, 572, 0, 0)))
        .InColumn().Under(canvas);

        field.Submitted.Bind(text =>
        {
            // Only a text of no length is dropped; one of spaces still becomes a line.
            if (text.Length == 0) return;
            ChatLine("방금", text).Under(list.Content!.Object);
            field.Text = "";
            list.Run(ToNewest(list));
        });
    }

    private static SceneObject Room(string name) => Tab(name, kind: TextKind.Heading).Height(84);

    private static IEnumerator<Wait?> ToNewest(ScrollView list)
    {
        // The position is set after the frame in which the line was added, so that the scroll goes
        // by the list with the new line in it. Position 0 is the end where new lines are appended.
        yield return Wait.EndOfFrame;
        list.VerticalPosition = 0;
    }
}
