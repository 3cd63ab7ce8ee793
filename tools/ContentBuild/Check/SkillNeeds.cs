/*
 * Checks skill records for what their kind demands. Unmet looks up the kind in a table of allowed
 * motions, then has Unfit judge each projectile against it. WithoutIcon is a separate check that
 * compares the hero's learnable skills with the list of pictures by name.
 */
namespace ContentBuild.Check;

/// <summary>What a kind of skill needs of its record, beyond the shape that all records share.</summary>
internal static class SkillNeeds
{
    public const string Table = "Assets/Skills";

    private static readonly string[] singles = ["Homing", "Linear", "Time", "Manaul"];

    /// <summary>The kinds that fire, and the motions that each can work with.</summary>
    private static readonly Dictionary<string, string[]> fired = new()
    {
        ["RangeAttack"] = [.. singles, "Group"],
        ["Healing"] = [.. singles, "Group"],
        ["Projectiles"] = [.. singles, "Group"],
        ["Fireball"] = [.. singles, "Group"],
        ["Blizzard"] = [.. singles, "Group"],
        ["Sacrifice"] = [.. singles, "Group"],
        ["MoneyThrow"] = singles,
        ["Blackspear"] = ["Group", "Meteor"],
        ["SwordSpirit"] = ["Group"],
        ["Meteor"] = ["Meteor"],
        ["ShieldThrow"] = ["Shield"],
        ["Twister"] = ["Twister"],
        ["WhirlBlade"] = ["Time"],
    };

    public static IEnumerable<(Node Place, string Text)> Unmet(Node skill)
    {
        string kind = KindOf(skill);
        if (kind is "Salamander" or "Totem" && skill["creature"] is null)
            yield return (skill, $"A {kind} skill has nobody to summon: give it a \"creature\".");
        // Kinds outside the table have no demands on projectiles, so their check ends here.
        if (!fired.TryGetValue(kind, out string[]? motions)) yield break;

        // A missing list counts as an empty one and gives a single finding, as the loop below then
        // has nothing to visit.
        IReadOnlyList<Node> projectiles = skill["projectiles"]?.Elements ?? [];
        if (projectiles.Count == 0)
            yield return (skill, $"A {kind} skill has nothing to fire: give it \"projectiles\".");
        foreach (Node projectile in projectiles)
            if (Unfit(projectile, kind, motions) is { } text) yield return (projectile, text);
    }

    /// <summary>A skill that the hero can learn is shown by the picture of its name.</summary>
    public static IEnumerable<(Node Place, string Text)> WithoutIcon(Node hero, Node pictures) =>
        from row in hero.Entries!
        where row.Value.Entries?.ContainsKey("레벨테이블") == true
            && !pictures.Elements!.Any(picture => row.Key.Equals(picture["name"]?.Value))
        select (row.Value, $"\"{row.Key}\" has no icon: give it a line in assets/Pictures.json.");

    /// <summary>
    /// Gives the first fault found or null, so a projectile is reported once at most, and later
    /// tests can rely on its motion being allowed.
    /// </summary>
    private static string? Unfit(Node projectile, string kind, string[] motions)
    {
        string motion = KindOf(projectile);
        IReadOnlyList<Node> members = projectile["members"]?.Elements ?? [];
        if (!motions.Contains(motion))
            return $"A {kind} skill can't fire a {motion}, only: {string.Join(", ", motions)}.";
        if (motion is "Group" or "Meteor" && members.Count == 0) return $"A {motion} needs \"members\".";
        // The pattern matches only a double above zero: a missing arm, 0.0 and a whole number held
        // as long are all refused.
        if (kind == "WhirlBlade" && projectile["arm"]?.Value is not > 0.0)
            return "A blade that circles needs an \"arm\".";
        // Both sides must agree for each member, and a projectile without members passes.
        return members.All(member => KindOf(member) == "SwordSpirit" == (kind == "SwordSpirit"))
            ? null
            : "Members of the kind SwordSpirit and a skill of that kind go only with each other.";
    }

    /// <summary>
    /// A missing kind, or one that isn't text, becomes an empty text, which matches no kind or
    /// motion here.
    /// </summary>
    private static string KindOf(Node record) => record["kind"]?.Value as string ?? "";
}
