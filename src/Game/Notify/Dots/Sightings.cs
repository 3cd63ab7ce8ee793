using Engine;

namespace Brix;

/// <summary>
/// Notes what the player has seen of all that the dots point at: whatever is on behind a door when he has had its
/// screen before him and was there. He has seen it until it goes off, also after a restart.
/// </summary>
internal sealed class Sightings : Component
{
    private const string Kept = "SeenDots";

    /// <summary>Seconds after which a screen that is still open has been looked at.</summary>
    private const int Look = 3;

    /// <summary>Seconds until everything that was on in the last run is on again, the chat's news included.</summary>
    private const int Begins = 15;

    /// <summary>What a new day fills up, whatever was left of the last.</summary>
    private static readonly string[] daily = ["Field/Quest", "Field/Dungeon", "Menu/Roulette", "Menu/Attendance"];

    private readonly List<Visit> visits = [];
    private int running;

    private static Notification Root => Notifications.Instance!.Root;

    protected override void OnCreated()
    {
        Root.Forget();
        string[] kept = Preferences.Text(Kept, "").Split('\n');
        if (kept[0] != Account.User) return;
        foreach (string path in kept.AsSpan(1))
        {
            string[] keys = path.ToCachedKeys();
            Root.Get(-1, keys.Length, always: true, keys)!.Recall();
        }
    }

    protected override void OnStarted() => Run(Watch());

    protected override void OnEnabled() => Doors.onOpened.Add(OnOpened);

    protected override void OnDisabled() => Doors.onOpened.Remove(OnOpened);

    private void OnOpened(string door)
    {
        if (!visits.Exists(visit => visit.Door == door)) visits.Add(new(door));
    }

    private IEnumerator<Wait?> Watch()
    {
        var second = new Wait.RealSeconds(1);
        while (true)
        {
            yield return second;
            bool changed = HasNewDay() | (Arrivals.IsAttended && LookAround());
            if (++running > Begins) changed |= Root.Forget();
            // Whoever has logged out has his dots behind the last message still.
            if (!changed || Account.User.Length == 0) continue;
            Preferences.Set(Kept, string.Join('\n', Root.Seen.Prepend(Account.User)));
        }
    }

    private static bool HasNewDay()
    {
        string last = "SeenDots/Day/" + Account.User;
        if (Account.User.Length == 0 || Preferences.Long(last) == DayChange.Begun) return false;
        Preferences.Set(last, DayChange.Begun);
        foreach (string path in daily) Notifications.Instance!.Find(path.ToCachedKeys())?.Renew();
        return true;
    }

    private bool LookAround()
    {
        bool news = false;
        for (int i = visits.Count - 1; i >= 0; i--)
        {
            Visit visit = visits[i];
            bool left = !Doors.IsOpen(visit.Door);
            if (!left && ++visit.Seconds < Look) continue;
            foreach (string[] path in visit.Dots) news |= Notifications.Instance!.Find(path)?.See() == true;
            visit.Seconds = 0;
            if (left) visits.RemoveAt(i);
        }
        return news;
    }

    /// <summary>A screen that is open, or was a moment ago.</summary>
    private sealed class Visit(string door)
    {
        public string Door => door;
        public int Seconds { get; set; }

        public string[][] Dots =>
        [
            .. Doors.DotsOf(door)
                .Concat(GuideRoutes.All.Where(route => route.Door == door).Select(route => route.Dot))
                .Select(path => path.ToCachedKeys()),
        ];
    }
}
