using System.Diagnostics;
using Engine;

namespace Brix;

public sealed partial class Assets
{
    private const string BusyKey = "ReloadData";

    /// <summary>A new language is there within this many frames, however many tables there are.</summary>
    private const int ReloadFrames = 8;

    /// <summary>How much of a frame goes to reading tables.</summary>
    public TimeSpan FrameShare { get; set; } = TimeSpan.FromMilliseconds(6);

    /// <summary>Reads all downloaded tables at once.</summary>
    public void LoadData()
    {
        foreach (string path in data) Store(path, LoadData);
    }

    /// <summary>
    /// Reads the downloaded tables, as many a frame as begin within <see cref="FrameShare"/>, and tells the share that
    /// is done.
    /// </summary>
    public IEnumerator<Wait?> LoadDataAsync(Action<float>? progress)
    {
        for (int done = 0; done < data.Count;)
        {
            long begin = Stopwatch.GetTimestamp();
            do Store(data[done++], LoadData);
            while (done < data.Count && Stopwatch.GetElapsedTime(begin) < FrameShare);
            yield return null;
            progress?.Invoke((float)done / data.Count);
        }
    }

    /// <summary>Loads and starts what else the content brings, within this call.</summary>
    public void LoadAssets()
    {
        foreach (AssetReference reference in AssetReferences) Start(reference.Load<InitializeAsset>());
    }

    /// <summary>The same over frames. What is there at once reports nothing.</summary>
    public IEnumerator<Wait?> LoadAssetsAsync(Action<float>? progress)
    {
        float share = 1f / AssetReferences.Count;
        for (int i = 0; i < AssetReferences.Count; i++)
        {
            AssetLoad<InitializeAsset> load = AssetReferences[i].Load<InitializeAsset>();
            while (!load.Done)
            {
                yield return null;
                progress?.Invoke((i + Math.Clamp(load.Fraction, 0, 1)) * share);
            }
            Start(load);
        }
    }

    /// <summary>Reads all tables anew, as after a change of language, and calls back when they are there.</summary>
    public void ReloadData(Action? onFinish)
    {
        LoadingIcon.Show(BusyKey, "");
        IEnumerator<Wait?> reload = Reload(onFinish);
        if (BehaviourManager.AddCoroutine(reload) is not null) return;
        // Without a pump there are no frames to spread it over.
        using (reload)
            while (reload.MoveNext()) { }
    }

    private IEnumerator<Wait?> Reload(Action? onFinish)
    {
        try
        {
            int count = LocalTables.Count() + data.Count, each = (count + ReloadFrames - 1) / ReloadFrames, done = 0;
            foreach (string path in LocalTables)
            {
                Store(path, LoadResource);
                if (++done % each == 0) yield return null;
            }
            foreach (string path in data)
            {
                Store(path, LoadData);
                if (++done % each == 0) yield return null;
            }
        }
        finally
        {
            // Whoever waits must not wait for ever, even when the reload breaks off.
            if (!BehaviourManager.ApplicationQuit)
            {
                try { onFinish?.Invoke(); }
                finally { LoadingIcon.Hide(BusyKey); }
            }
        }
    }

    private static void Start(AssetLoad<InitializeAsset> load)
    {
        load.Wait().Initialize();
        load.Release();
    }

    /// <summary>Puts a table under the data root. One that can't be read leaves the old one in its place.</summary>
    private static void Store(string path, Func<string, object?> read)
    {
        string fault = "the content does not have it.";
        try
        {
            if (read(path) is { } table)
            {
                Data.Root[NameOf(path)] = table;
                return;
            }
        }
        catch (Exception e)
        {
            fault = e.Message;
        }
        Log.Error($"The table \"{path}\" can't be read and stays as it was: {fault}");
    }
}
