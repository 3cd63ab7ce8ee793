/*
 * Keeps a canvas scaler's settings for each orientation and swaps them when the window turns. The
 * start and the turns both lead to SetOrientation, which measures the window itself and lets Set
 * decide: note an orientation that has no values yet, apply the noted values after a turn, or note
 * again what was changed since. The scene events follow after that.
 */
using System.Numerics;
using Engine;

namespace Brix;

/// <summary>Scales a canvas by one reference size in tall windows and by another in wide ones.</summary>
public class OrientationCanvas : IOrientation
{
    public sealed class CanvasData : OrientationSnapshot<ReferenceScaler>
    {
        public Vector2 ReferenceResolution { get; set; }
        public MatchMode screenMatchMode { get; set; }

        /// <summary>Only kept for <see cref="MatchMode.WidthOrHeight"/>.</summary>
        public float ScreenMatch { get; set; }

        private bool Weighs => screenMatchMode == MatchMode.WidthOrHeight;

        public override void Get(ReferenceScaler target)
        {
            target.ReferenceResolution = ReferenceResolution;
            target.MatchMode = screenMatchMode;
            if (Weighs) target.Match = ScreenMatch;
        }

        public override bool IsCheck(ReferenceScaler target) =>
            Differ(ReferenceResolution, target.ReferenceResolution)
                || screenMatchMode != target.MatchMode || Weighs && ScreenMatch != target.Match;

        protected override void Record(ReferenceScaler target)
        {
            ReferenceResolution = target.ReferenceResolution;
            // The mode is noted before Weighs is asked, since Weighs reads the noted mode and not
            // the target's.
            screenMatchMode = target.MatchMode;
            if (Weighs) ScreenMatch = target.Match;
        }
    }

    public sealed class OrientationScalerData : OrientationSnapshots<CanvasData, ReferenceScaler>
    {
        /// <summary>
        /// Unlike Set, this leaves isLandscape as it is and notes nothing.
        /// </summary>
        public void SetCanvas(bool isLandscape, ReferenceScaler scaler) => For(isLandscape).Get(scaler);
    }

    public SceneEvent onPortrait { get; } = new();
    public SceneEvent onLandscape { get; } = new();
    public ReferenceScaler? CScaler { get; set; }
    public OrientationScalerData OrientationData { get; set; } = new();

    public void SetOrientation()
    {
        if (CScaler.Alive()) OrientationData.Set(IsLandscape, CScaler);
    }

    public override void OnPortrait()
    {
        SetOrientation();
        onPortrait.Raise();
    }

    public override void OnLandscape()
    {
        SetOrientation();
        onLandscape.Raise();
    }

    protected override void OnStarted()
    {
        CScaler = Object.Get<ReferenceScaler>();
        base.OnStarted();
        // Starting wide with empty snapshots, the base call only notes the scaler; this second
        // pass finds isLandscape still false, applies the noted values and sets it to true.
        // Without an OrientationSystem this is the only pass.
        SetOrientation();
    }
}
