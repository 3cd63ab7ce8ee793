/*
 * Sums up how much of the hero, his partners and his foes was hidden, over many looks and fights.
 * Look is called during a fight with the time since the last look, End once after each, and
 * ToString makes the row that belongs under Head. It needs at least one ended fight, for it takes
 * a median and an average.
 */
using Brix;
using Brix.IdleGame;
using Brix.Q5;

namespace Game.Tests.Fights.Staging;

/// <summary>How well the fighters of many moments could be told apart, and how their fights ended.</summary>
internal sealed class Sights
{
    /// <summary>More than this share hidden, and a player has to look for him.</summary>
    private const double Lost = 1 / 3.0;

    private readonly Side hero = new(), partners = new(), foes = new();
    private readonly List<double> seconds = [], lives = [];
    private double heroLost, longest;
    private int won;

    public static string Head =>
        "hidden   hero  >1/3   longest | partners  >1/3 |  foes  >1/3 | seconds   won  life left";

    public double Hero => hero.Hidden;
    public double Partners => partners.Hidden;

    /// <param name="passed">Seconds since the last look.</param>
    public void Look(double passed)
    {
        // Sorted by depth, so that the slice before index i holds those who stand in front of
        // fighter i.
        CreatureBehaviour[] standing =
            [.. Creatures.List.Where(c => c.OnField && !c.IsDead).OrderBy(c => c.Position.Z)];
        for (int i = 0; i < standing.Length; i++)
        {
            CreatureBehaviour seen = standing[i];
            double hidden = Outline.Hidden(seen, standing.AsSpan(0, i));
            (seen == Player.Creature ? hero : seen.Team.team == Team.A ? partners : foes).Add(hidden);
            if (seen != Player.Creature) continue;
            // Only an unbroken stretch counts: three looks of .1 s above a third make .3 s, and
            // one clear look sets it back to 0.
            heroLost = hidden > Lost ? heroLost + passed : 0;
            longest = Math.Max(longest, heroLost);
        }
    }

    public void End(bool isWon, double length)
    {
        if (isWon) won++;
        // A stretch must not run on into the next fight; longest keeps its value.
        heroLost = 0;
        seconds.Add(length);
        // A hero who is dead or missing enters the average with 0.
        lives.Add(Player.Creature is { IsDead: false } standing ? HealerController.DamageRatio(standing) : 0);
    }

    public override string ToString() =>
        $"{hero,13} {longest,7:0.0} s |   {partners} | {foes} | {seconds.Order().ElementAt(seconds.Count / 2),7:0.0} "
        + $"{(double)won / seconds.Count,5:0%} {lives.Average(),10:0%}";

    private sealed class Side
    {
        private double hidden;
        private int looks, lost;

        /// <summary>
        /// Without a look the divisor is 1, which gives 0 and not NaN for a side that never stood
        /// on the field.
        /// </summary>
        public double Hidden => hidden / Math.Max(1, looks);

        public void Add(double share)
        {
            looks++;
            hidden += share;
            if (share > Lost) lost++;
        }

        public override string ToString() => $"{Hidden,5:0.0%} {(double)lost / Math.Max(1, looks),5:0.0%}";
    }
}
