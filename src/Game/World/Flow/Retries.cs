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

    public void Note(string stage, bool isWon)
    {
        if (isWon)
        {
            wins++;
            if (stage == lost) lost = "";
            return;
        }
        waits = stage == lost ? Math.Min(waits * 2, MostWins) : 1;
        wins = 0;
        lost = stage;
    }

    public bool MayTry(string stage) => stage != lost || wins >= waits;
}
