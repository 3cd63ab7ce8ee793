namespace Brix.Match3;

// Objects coming into the cell's stack and leaving it.
public sealed partial class Cell
{
    public void PushObject(Object obj)
    {
        if (TopObject is null || TopObject.InsertObjectByLayer(obj) >= 0) TopObject = obj;
        obj.Outside = false;
        obj.home = this;
        if (obj.Tile.IsSolid) obj.SolidEnable = true;
        UpdateColor();
        Field.EnteredField(obj);
    }

    /// <summary>Takes an object out without telling anybody. The colour is left for whoever pushes next.</summary>
    public void OutObject(Object obj)
    {
        obj.Outside = true;
        if (obj.home == this) obj.home = null;
        if (TopObject == obj) TopObject = obj.Prev;
        obj.Detache();
    }

    /// <summary>Takes an object out; the board fills up behind it, and what it covered may fall.</summary>
    public void DetacheObject(Object obj)
    {
        OutObject(obj);
        DetachObjectOut(obj);
    }

    /// <summary>The same for an object that has already moved on.</summary>
    public void DetachObjectOut(Object obj)
    {
        onBoardDetach?.Invoke(this, obj);
        onDetachObject?.Invoke(this, obj);
        TryFall(true);
    }

    internal void OnReleaseObject(Object obj)
    {
        DetacheObject(obj);
        UpdateColor();
        onReleasedObject?.Invoke(obj);
    }

    internal void OnOutsideRelease(Object obj) => onReleasedObject?.Invoke(obj);

    /// <summary>Marks an object as matched; with <paramref name="combine"/>, as part of a booster.</summary>
    public void OnMatchObject(Object obj, bool combine)
    {
        obj.SetMatched(combine);
        obj.ReleaseTrigger = true;
        onMatchObject?.Invoke(obj);
    }

    internal void ReleaseTrigger(Object obj) => onReleasedTrigger?.Invoke(obj);
}
