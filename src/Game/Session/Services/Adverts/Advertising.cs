using Engine;

namespace Brix;

/// <summary>
/// Shows adverts for a reward, whichever screen asks. The game server hears when one begins and when it was watched to
/// the end, for the rules that pay the reward ask for that.
/// </summary>
public abstract class Advertising : Component
{
    public enum Result
    {
        /// <summary>The player has earned the reward.</summary>
        Complete = 0,
        Cancel = 1,
        /// <summary>There was no advert to show.</summary>
        Error = 2,
        Open = 3,
        /// <summary>It is over, watched or not.</summary>
        Close = 4,
    }

    private const string Method = "Advertising";

    private int asked;

    public static Advertising? Instance { get; private set; }

    public SceneEvent<Result> onResult { get; } = new();
    public SceneEvent onLoaded { get; } = new();

    /// <summary>True when no advert could be loaded, false when one was.</summary>
    public SceneEvent<bool> OnNotAds { get; } = new();

    /// <summary>What the advert on screen is for.</summary>
    public string ID { get; private set; } = "";

    /// <summary>Who asked last. There is one at a time; a new one takes the place of the one before.</summary>
    public Action<Result>? CallbackResult
    {
        get;
        set
        {
            if (value == field) return;
            if (field is not null) onResult.Remove(field);
            field = value;
            if (value is not null) onResult.Add(value);
        }
    }

    /// <summary>An advert can be shown at once.</summary>
    public abstract bool Ready { get; }

    public virtual void ShowReward(string id, Action<Result>? onResult)
    {
        ID = id;
        asked++;
        ApiGateway.Instance!.SendObject(Method);
        CallbackResult = onResult;
    }

    protected void OnResult(Result result)
    {
        if (result == Result.Complete)
        {
            string watched = ID;
            ID = "";
            ApiGateway.Instance!.SendObject(Method, watched);
        }
        int ended = asked;
        try { onResult.Raise(result); }
        finally
        {
            // Whoever hears that it is over may have asked for the next one.
            if (result == Result.Close && ended == asked) CallbackResult = null;
        }
    }

    protected void OnLoaded() => BehaviourManager.FixedOnceUpdate += onLoaded.Raise;

    protected override void OnCreated() => Instance = this;

    protected override void OnDestroyed()
    {
        if (Instance == this) Instance = null;
    }

    internal static void Reset() => Instance = null;
}
