using Brix.Kit;
using Engine;

namespace Brix.UI;

/// <summary>
/// Covers the sheet that it stands in, or in a wide window the fight beside it: a map is worth the larger half.
/// </summary>
internal sealed class MapPlace : Component, ILayout
{
    public void Fit(int axis)
    {
        WindowFit fit = Look.Reference.Fit;
        float beside = fit.Scene(new(Screen.Width, Screen.Height)).Width;
        Object.Rect!.Fill(
            MainScreen.IsWide
                ? new(-beside, 0, Look.Reference.ColumnWidth, -Look.Layout("tabBar").Height)
                : default);
    }
}
