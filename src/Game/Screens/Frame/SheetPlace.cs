using System.Numerics;
using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;

namespace Brix;

/// <summary>
/// Keeps a sheet where its kind stands in the column. In a wide window it fills the column, and a tab's sheet can't be
/// closed, unless it hides the fight beside it.
/// </summary>
internal sealed class SheetPlace : Component, ILayout
{
    private DoorKind kind;
    private SceneObject close = null!;
    private SceneObject? night;
    private bool closeIsOutside;

    /// <summary>Not the whole column of a wide window: a press meant for another tab would pay for something.</summary>
    public static bool CoversTabs(DoorKind kind) =>
        kind is DoorKind.Board or DoorKind.Chat || kind == DoorKind.Full && !MainScreen.IsWide;

    /// <summary>The part that opens and closes the sheet.</summary>
    public static SceneObject Around(SceneObject sheet, DoorKind kind)
    {
        SceneObject whole = sheet.Free().Rising();
        SheetPlace place = sheet.Add(new SheetPlace
        {
            kind = kind,
            closeIsOutside = sheet.Find("Head") is null,
            close = (sheet.Find("Head") ?? sheet).Find("Close")!,
        });
        if (kind is DoorKind.Map or DoorKind.Full)
        {
            place.night = Dim().Tint(Look.Color.Night0).Named("Night").Under(sheet.Parent);
            if (kind == DoorKind.Map) LeaveTabs(place.night, Look.Layout("tabBar").Height);
            place.night.ToBack();
        }
        return whole;
    }

    public void Fit(int axis)
    {
        bool wide = MainScreen.IsWide;
        float column = Object.Parent!.Rect!.Rect.Height;
        float above = wide ? 0 : kind switch
        {
            DoorKind.Half or DoorKind.Chat => column - FromBelow("halfSheet"),
            DoorKind.Board => column - FromBelow("boardSheet"),
            DoorKind.Tall => Look.Layout("tallSheet").Y,
            _ => 0,
        };
        Object.Rect!.Fill(new(0, above, 0, Foot(kind)));
        if (closeIsOutside) close.Rect!.AnchoredPosition = new(-Look.Space.Edge, -CloseTop(wide));
    }

    /// <summary>The night ends above the tabs, but not beside them.</summary>
    private static void LeaveTabs(SceneObject night, float height)
    {
        night.Rect!.OffsetMin += new Vector2(0, height);
        foreach (int side in (ReadOnlySpan<int>)[0, 1])
            night.Holding(Box(Look.Color.Night0).Size(BesideColumn, height).Pin(side, 1, 0, height));
    }

    protected override void OnEnabled() => Dress();

    protected override void OnLateFrame(float delta) => Dress();

    private static float Foot(DoorKind kind) => CoversTabs(kind) ? 0 : Look.Layout("tabBar").Height;

    private static float FromBelow(string place) => Look.Reference.Height - Look.Layout(place).Y;

    private float CloseTop(bool wide) =>
        wide || kind == DoorKind.Full ? Look.Space.Edge
        : kind == DoorKind.Map ? Look.Layout("stageChip").Y
        : -Look.Space.Touch - Look.Space.Gap;

    private void Dress()
    {
        bool wide = MainScreen.IsWide;
        close.Active = !wide || CoversTabs(kind) || kind == DoorKind.Map;
        night?.Active = !wide;
    }
}
