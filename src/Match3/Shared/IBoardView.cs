using System.Numerics;

namespace Brix.Match3;

/// <summary>
/// All that the simulation asks of whoever shows the board. Pictures and effects are names here. Whatever a view leaves
/// out does nothing, so a board also runs unseen. Objects tell the rest through their own callbacks.
/// </summary>
public interface IBoardView
{
    /// <summary>Once, when the engine knows all its tiles.</summary>
    void Prepare(Manager engine) { }

    /// <summary>Whether the tile is drawn as part of a connected map instead of by a view of its own.</summary>
    bool IsTileMap(Tile tile) => false;

    /// <summary>A board stands: its centre, floor and border can be shown.</summary>
    void ShowBoard(Field board) { }

    void HideBoard() { }

    /// <summary>An object with a picture has come to the board; it is <see cref="Blackboard.Current"/>.</summary>
    void MakeView(Object obj) { }

    /// <summary>Two boosters are being combined until <see cref="EndCombine"/>.</summary>
    void BeginCombine(Object from, Object to) { }

    void EndCombine() { }

    /// <summary>Plays the effect of a combination; the id names its cell.</summary>
    void PlayEffect(string effect, int id) { }

    /// <summary>What the camera shows, in cells. Empty when nothing is watched.</summary>
    Rect CameraCulling => default;

    Vector3 ScreenToWorld(Vector3 screen) => screen;
}
