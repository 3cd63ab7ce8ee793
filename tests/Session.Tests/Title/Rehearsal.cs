using System.Numerics;
using Brix.Match3;
using Engine;

namespace Game.Tests.Title;

/// <summary>
/// Where a new player's controls stand, as the stepped game lays them out: from the upper left corner of the look's
/// reference. So a hand on the real window follows the screens when they change.
/// </summary>
internal sealed class Rehearsal
{
    public Rehearsal()
    {
        using var play = new GamePlay(Who.New, user => user["골드"] = 100L);
        HeroTab = Place("Tabs/Character");
        BoardDoor = Place("Board");
        SteppedGame.PressKey(Key.Escape);
        SteppedGame.Pass(30);
        // Beside their words.
        QuitYes = Place("Yes") + new Vector2(120, 0);
        QuitNo = Place("No") - new Vector2(120, 0);
        play.Tap("No");
        play.Open("Enhance");
        EnhancePage = Place("Enhance");
        AttackUp = Place("공격력/Up");
        play.Open("Board");
        SteppedGame.Until(() => PlayTips.to >= 0, "a good move");
        SwapFrom = Cell(PlayTips.from);
        SwapTo = Cell(PlayTips.to);
    }

    public Vector2 HeroTab { get; }
    public Vector2 QuitYes { get; }
    public Vector2 QuitNo { get; }
    public Vector2 EnhancePage { get; }
    public Vector2 AttackUp { get; }
    public Vector2 BoardDoor { get; }
    public Vector2 SwapFrom { get; }
    public Vector2 SwapTo { get; }

    private static Vector2 Place(string control) => FromTop(HitTest.MiddleOf(SteppedGame.Live(control)!.Object));

    private static Vector2 Cell(int index) =>
        FromTop(BoardPicture.Instance!.ToWindow(new(index % Field.Width + .5f, index / Field.Width + .5f, 0)));

    private static Vector2 FromTop(Vector2 point) => new(point.X, Screen.Height - point.Y);
}
