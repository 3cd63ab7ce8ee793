namespace ContentBuild.Pictures;

/// <summary>
/// Which atlas page a picture goes to. What is drawn in turn stands on one page, so that it goes out in one batch:
/// all that a fight needs on "world", all of the interface on "interface", each field's large pictures on a page of their own.
/// </summary>
public static class PagePlan
{
    private static readonly string[] backdrops = ["sky", "hills", "slab", "marks", "path", "logo_ko", "logo_en", "app_icon"];

    /// <summary>Null for pictures that are in no atlas.</summary>
    public static string? PageOf(string key) => key.Split('/') switch
    {
        ["look", "figures" or "effects", ..] => "world",
        ["look", "fields", "common", _] => "world",
        ["look", "fields", "fiefdom", _] or ["look", "buildings", _] => "fiefdom",
        ["look", "fields", var field, var name] => backdrops.Contains(name) ? "field_" + field : "world",
        ["look", "title", var name] => backdrops.Contains(name) ? "title" : "world",
        ["look", "ui" or "icons" or "board", _] => "interface",
        ["look", "thumbs", _] => "thumbs",
        _ => null,
    };

    /// <summary>Pictures that stand on a second page too, there under a second key: life bars are drawn between the figures.</summary>
    public static (string Page, string Key)? CopyOf(string key) =>
        key.StartsWith("look/ui/progress_", StringComparison.Ordinal) ? ("world", key.Replace("look/ui/", "world/")) : null;
}
