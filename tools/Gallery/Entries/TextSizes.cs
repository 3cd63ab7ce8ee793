using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;

namespace Gallery.Entries;

/// <summary>Every text size with rare syllables, numbers, tags and outlines.</summary>
public sealed class TextSizes : IEntry
{
    private const string Rare = "똠방각하 쓩쀍뷁 힣 샾 왤츄 José Müller Ñçšêà ש";

    public string Name => "text";

    public void Build(SceneObject canvas) =>
        Column(14, [.. Enum.GetValues<TextKind>().SelectMany(Lines), Tags(), Wrapped(), Halos()])
            .Padded(new(32)).Cover().Under(canvas);

    private static IEnumerable<SceneObject> Lines(TextKind kind) =>
    [
        Small($"{kind} {Letters.Style(kind).Size:0}", Look.Color.TextOff),
        Text(Rare, kind).Heavy(false).Unbroken(),
        Text(Rare, kind).Heavy().Unbroken(),
    ];

    private static SceneObject Tags() => Body(
        "<color=#FFB273>달토끼</color> 님이 <color=#FFB273>새벽 곡도</color>를 <size=46>얻었어요</size> <link=terms>이용약관</link>");

    private static SceneObject Wrapped() =>
        Panel(Body("궁수 두 명이면 쉬워요. 방패는 꼭 들고 가세요, 보스가 등불을 던져요. 줄은 낱말 사이에서만 바뀌고, 한 낱말이 둘로 나뉘는 일은 없어요."));

    private static SceneObject Halos() => Line(30,
        Number("+8,120A", Look.Color.Good).Halo(),
        Display("731,408B", Look.Color.Gold).Halo(),
        Small("1.5배속", Look.Color.TextMain).Heavy().Halo());
}
