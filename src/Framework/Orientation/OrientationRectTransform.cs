/*
 * Moves an interface element between two noted places, with placing and telling on separate paths.
 * The system's onUpdatedOrientation leads to UpdateOrientation, which writes the snapshot to the
 * rectangle, while the handlers called by the base class only queue the scene events. OnCreated
 * places the element once and subscribes; OnDestroyed ends the subscription. A snapshot whose
 * IsFirst is false leaves the rectangle where it is.
 */
using System.Numerics;
using Engine;

namespace Brix;

/// <summary>Gives an interface element one place in tall windows and another in wide ones.</summary>
public class OrientationRectTransform : IOrientation
{
    public sealed class OrientatData : OrientationSnapshot<RectTransform>
    {
        public Vector2 AnchorMin { get; set; }
        public Vector2 AnchorMax { get; set; }
        public Vector2 AnchoredPos { get; set; }
        public Vector2 SizeDelta { get; set; }
        public Vector2 Pivot { get; set; }
        public Vector2 OffsetMin { get; set; }
        public Vector2 OffsetMax { get; set; }

        public override void Get(RectTransform target)
        {
            target.AnchorMin = AnchorMin;
            target.AnchorMax = AnchorMax;
            target.AnchoredPosition = AnchoredPos;
            target.SizeDelta = SizeDelta;
            target.Pivot = Pivot;
            target.OffsetMin = OffsetMin;
            target.OffsetMax = OffsetMax;
        }

        /// <summary>
        /// Differ works on squared distances, so a shift of 0.001 counts (1e-6) and one of 0.000001
        /// does not (1e-12 is below 1e-10).
        /// </summary>
        public override bool IsCheck(RectTransform target) =>
            Differ(AnchorMin, target.AnchorMin) || Differ(AnchorMax, target.AnchorMax)
            || Differ(AnchoredPos, target.AnchoredPosition)
            || Differ(SizeDelta, target.SizeDelta) || Differ(Pivot, target.Pivot)
            || Differ(OffsetMin, target.OffsetMin) || Differ(OffsetMax, target.OffsetMax);

        protected override void Record(RectTransform target)
        {
            AnchorMin = target.AnchorMin;
            AnchorMax = target.AnchorMax;
            AnchoredPos = target.AnchoredPosition;
            SizeDelta = target.SizeDelta;
            Pivot = target.Pivot;
            OffsetMin = target.OffsetMin;
            OffsetMax = target.OffsetMax;
        }
    }

    public sealed class Orientation : OrientationSnapshots<OrientatData, RectTransform>
    {
        public void SetRectTransform(bool isLandscape, RectTransform rect) => Apply(isLandscape, rect);
    }

    /// <summary>Raised in the frame after the turn, when everything has its new place.</summary>
    public SceneEvent onPortrait { get; } = new();
    public SceneEvent onLandscape { get; } = new();
    public Orientation OrientationData { get; set; } = new();
    public RectTransform Recttrans { get; private set; } = null!;

    public void UpdateOrientation(bool landscape) => OrientationData.SetRectTransform(landscape, Recttrans);

    /// <summary>
    /// The system raises its turn events before onUpdatedOrientation, so raising at once would
    /// reach listeners while the rectangle still has its old place.
    /// </summary>
    public override void OnPortrait() => RaiseLater(onPortrait);
    public override void OnLandscape() => RaiseLater(onLandscape);

    /// <summary>
    /// Applies the tall layout whatever the window's shape. It fetches the rectangle again, so it
    /// does not depend on OnCreated having run.
    /// </summary>
    public void DoPortrait()
    {
        Recttrans = Object.Rect!;
        UpdateOrientation(landscape: false);
        OnPortrait();
    }

    protected override void OnCreated()
    {
        Recttrans = Object.Rect ?? throw new InvalidOperationException($"{this} needs an object with a rectangle.");
        // The system raises onUpdatedOrientation only when the shape changes, so the first placing
        // has to happen here.
        UpdateOrientation(IsLandscape);
        OrientationSystem.Instance?.onUpdatedOrientation.Add(UpdateOrientation);
    }

    protected override void OnDestroyed()
    {
        // Exists is asked first because reading Instance would make a new system when none is
        // alive.
        if (!BehaviourManager.ApplicationQuit && OrientationSystem.Exists)
            OrientationSystem.Instance!.onUpdatedOrientation.Remove(UpdateOrientation);
        base.OnDestroyed();
    }

    private void RaiseLater(SceneEvent told) => BehaviourManager.AddEvent(BehaviourManager.Mode.Frame, _ =>
    {
        // The object may have been destroyed between the queuing and this call.
        if (Alive) told.Raise();
    }, once: true);
}
