namespace ContentBuild.Pictures;

/// <summary>
/// Which atlas page a picture goes to. What is drawn in turn stands on one page, so that it goes out in one batch:
/// figures, props and the effects that stand among them on "world", what skills draw over and under them on "effects",
/// all of the interface on "interface", each field's large pictures on a page of their own.
/// </summary>
public static class PagePlan
{
    private static readonly string[] backdrops =
        ["sky", "hills", "slab", "marks", "path", "landmark", "logo_ko", "logo_en"];

    private static readonly string[] amongFigures =
    [
        "glow", "pool", "under", "fly", "flake", "leaf", "haze", "shadow", "ring", "sparkle", "dust", "stun", "coin",
        "bag", "heal", "lightning", "starfall", "rocks", "moon_aura", "twister", "moon_blade", "kindle", "poof",
        "notes", "revive", "steam", "spear", "snow_puff", "root",
    ];

    /// <summary>Null for pictures that are in no atlas.</summary>
    public static string? PageOf(string key) => key.Split('/') switch
    {
        ["look", "effects", var name] => amongFigures.Contains(name) ? "world" : "effects",
        ["look", "figures", ..] => "world",
        ["look", "fields", "common", _] => "world",
        ["look", "fields", "fiefdom", _] or ["look", "buildings", _] => "fiefdom",
        ["look", "fields", var field, var name] => backdrops.Contains(name) ? "field_" + field : "world",
        ["look", "title", "app_icon"] => null,
        ["look", "title", var name] => backdrops.Contains(name) ? "title" : "world",
        ["look", "ui" or "icons" or "board", _] => "interface",
        ["look", "thumbs", _] => "thumbs",
        _ => null,
    };

    /// <summary>
    /// Pictures that stand on a second page too, there under a second key: life bars are drawn between the figures.
    /// </summary>
    public static (string Page, string Key)? CopyOf(string key) =>
        key.StartsWith("look/ui/progress_", StringComparison.Ordinal)
            ? ("world", key.Replace("look/ui/", "world/"))
            : null;
}
