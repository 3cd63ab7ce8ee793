namespace Brix;

/// <summary>
/// How often the party climbs by itself to a stage that it has lost: each further loss costs a minute and pays nothing,
/// so it wins twice as many others before the next try.
/// </summary>
internal sealed class Retries
{
    private const int MostWins = 8;

    private string lost = "";
    private int waits, wins;

    public void Lose(string stage)
    {
        waits = stage == lost ? Math.Min(waits * 2, MostWins) : 1;
        lost = stage;
        wins = 0;
    }

    public void Win(string stage)
    {
        wins++;
        if (stage == lost) lost = "";
    }

    public bool MayTry(string stage) => stage != lost || wins >= waits;
}
