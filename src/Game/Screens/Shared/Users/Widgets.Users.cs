using Brix.Kit;
using Brix.Q5;
using Engine;
using static Brix.Kit.Parts;

namespace Brix;

public static partial class Widgets
{
    /// <summary>A <see cref="UserIcon"/>: a face in its cell, the ranking's badge on the lower right corner.</summary>
    public static SceneObject Face(UserIcon.Target target = UserIcon.Target.Manual, float size = 104)
    {
        SceneObject part = Cell(0, size: size).Named("Face").Get(out ItemCell cell).Holding(
            Icon("IconGrade00", size * .46f).Named("Badge").Pin(1, 1, size * .08f, size * .08f).Get(out Image badge));
        cell.Picture.Object.Size(size * .84f);
        badge.Enabled = false;
        part.Add<UserIcon>(i => (i.icon, i.grade, i.target) = (cell.Picture, badge, target));
        return part;
    }
}
