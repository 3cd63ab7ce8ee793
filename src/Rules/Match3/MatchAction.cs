namespace Brix.Server;

/// <summary>What changed in a cell of the resource board.</summary>
public enum MatchAction
{
    Move = 0,
    Destroy = 1,
    Drop = 2,
    Booster = 3,
}
