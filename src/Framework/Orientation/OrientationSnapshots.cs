using System.Numerics;

namespace Brix;

/// <summary>What was noted of a target for one orientation.</summary>
public abstract class OrientationSnapshot<T>
{
    private const float Same = 1e-10f;

    /// <summary>Whether it holds values.</summary>
    public bool IsFirst { get; set; }

    /// <summary>Notes the target's values.</summary>
    public void Set(T target)
    {
        Record(target);
        IsFirst = true;
    }

    /// <summary>Gives the target the noted values.</summary>
    public abstract void Get(T target);

    /// <summary>Whether the target's values are others than the noted ones.</summary>
    public abstract bool IsCheck(T target);

    protected abstract void Record(T target);

    protected static bool Differ(Vector2 a, Vector2 b) => Vector2.DistanceSquared(a, b) >= Same;
    protected static bool Differ(Vector3 a, Vector3 b) => Vector3.DistanceSquared(a, b) >= Same;
}

/// <summary>A snapshot for tall windows and one for wide ones.</summary>
public class OrientationSnapshots<TSnapshot, TTarget> where TSnapshot : OrientationSnapshot<TTarget>, new()
{
    /// <summary>The orientation applied last.</summary>
    public bool isLandscape { get; set; }
    public TSnapshot PortraitData { get; set; } = new();
    public TSnapshot LandscapeData { get; set; } = new();

    public TSnapshot For(bool landscape) => landscape ? LandscapeData : PortraitData;

    /// <summary>
    /// Shows an orientation, and keeps what was changed by hand since it was last shown. False when there was nothing
    /// to do.
    /// </summary>
    public bool Set(bool landscape, TTarget target)
    {
        TSnapshot snapshot = For(landscape);
        if (!snapshot.IsFirst)
        {
            snapshot.Set(target);
            return false;
        }
        if (landscape != isLandscape)
        {
            snapshot.Get(target);
            isLandscape = landscape;
            return true;
        }
        if (!snapshot.IsCheck(target)) return false;
        snapshot.Set(target);
        return true;
    }

    /// <summary>Gives the target the values of an orientation, if any were noted.</summary>
    protected void Apply(bool landscape, TTarget target)
    {
        if (!For(landscape).IsFirst) return;
        For(landscape).Get(target);
        isLandscape = landscape;
    }
}
