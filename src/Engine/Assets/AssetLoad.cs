namespace Engine;

/// <summary>
/// The load of one asset: under way, complete or failed. Whoever began it releases it; twice does no harm.
/// </summary>
public sealed class AssetLoad<T> : ILoad where T : class
{
    private readonly Loadables.Entry? entry;
    private readonly double began = Clock.RealTime;
    private readonly float delay = Loadables.Delay;
    private T? result;
    private bool settled;

    internal AssetLoad(string key)
    {
        Key = key;
        if (!Loadables.TryFind(key, out entry))
        {
            Fail($"There is no asset \"{key}\".");
            return;
        }
        if (delay <= 0) Settle();
    }

    public string Key { get; }

    /// <summary>Until it is released.</summary>
    public bool Valid { get; private set; } = true;
    public bool Failed { get; private set; }

    /// <summary>From 0 to 1.</summary>
    public float Fraction => Done ? 1 : (float)(Clock.RealTime - began) / delay;

    public bool Done
    {
        get
        {
            if (!settled && Valid && Clock.RealTime - began >= delay) Settle();
            return settled;
        }
    }

    /// <summary>Null while it is under way, and when it failed.</summary>
    public T? Result => Done ? result : null;

    /// <summary>Completes the load within this call.</summary>
    public T Wait()
    {
        if (!settled && Valid) Settle();
        return result ?? throw new InvalidOperationException(
            $"The asset \"{Key}\" {(Valid ? "can't be loaded; the log says why" : "was released")}.");
    }

    public void Release()
    {
        if (!Valid) return;
        Valid = false;
        if (result is not null) entry!.Drop();
        result = null;
    }

    private void Settle()
    {
        settled = true;
        try
        {
            object made = entry!.Take();
            result = made as T;
            if (result is not null) return;
            entry.Drop();
            Fail($"The asset \"{Key}\" is a {made.GetType().Name}, not a {typeof(T).Name}.");
        }
        catch (Exception fault)
        {
            Fail($"The asset \"{Key}\" can't be made: {fault.Message}");
        }
    }

    private void Fail(string text)
    {
        settled = Failed = true;
        Log.Error(text);
    }
}
