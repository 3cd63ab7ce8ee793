namespace Brix;

/// <summary>
/// The usual rule: it looks at the documents when it begins, and again whenever one of its paths changes.
/// Looking creates nothing in them.
/// </summary>
public abstract class WatchingNotify : Notify
{
    /// <summary>Changes when a new local day has been entered.</summary>
    protected const string NewDay = "User/데이터_갱신/일일";

    private readonly PathWatch watch;

    protected WatchingNotify() => watch = new(Evaluate);

    /// <summary>The data paths on which its answer depends.</summary>
    protected abstract IEnumerable<string> Watched { get; }

    /// <summary>It looks each time it is enabled, in place of once when it begins.</summary>
    protected virtual bool LooksWhenEnabled => false;

    public override void Enable()
    {
        watch.Add(Watched);
        if (LooksWhenEnabled) Evaluate();
    }

    public override void Disable() => watch.Clear();

    public override void Begin()
    {
        if (!LooksWhenEnabled) Evaluate();
    }

    protected abstract void Evaluate();

    /// <summary>Watches more paths, until it is disabled.</summary>
    protected void Watch(IEnumerable<string> paths) => watch.Add(paths);

    /// <summary>The paths that the "조건" of these rows test.</summary>
    protected static IEnumerable<string> PathsOfConditions(IEnumerable<DictionaryReader> rows) =>
        rows.SelectMany(row => row.List("조건").OfType<DataCondition>()).Select(condition => condition.DesData.FullPath);

    protected static IEnumerable<DictionaryReader> RowsOf(DictionaryReader table) =>
        table.Keys.Select(table.Dictionary).Where(row => row.IsValid);
}
