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
        part.Add(new UserIcon { icon = cell.Picture, grade = badge, target = target });
        return part;
    }

    /// <summary>A blueprint with a <see cref="UserProperty"/>: the hero's stat that it is named after.</summary>
    public static SceneObject StatLine(string stat = "") => SceneObject.Template(() =>
    {
        SceneObject part = Line(Look.Space.Gap,
            Body("", Look.Color.TextSoft).GrowX().Get(out Label name),
            Heading("").Unbroken().Right().Get(out Label value)).Named(stat);
        part.Add(new UserProperty { display = name, number = value });
        return part;
    });

    /// <summary>A <see cref="UserProperties"/>: the faces to choose from, then goods and stats.</summary>
    /// <param name="picked">Hears the choice, which is named after its character.</param>
    public static SceneObject UserSummary(string[] currencies, string[] stats, Action<SceneObject> picked)
    {
        SceneObject faces = Flow(112).Named("Faces");
        ToggleGroup group = faces.Add<ToggleGroup>();
        SceneObject part = Column(Look.Space.Gap,
            faces.Holding(SceneObject.Template(Choice).Get(out SceneObject face)),
            Cells(3, 56, Look.Space.Tight, SceneObject.Template(Currency).Get(out SceneObject currency)),
            Panel(StatLine().Get(out SceneObject stat))).Named("User");
        part.Add(new UserProperties
        {
            iconItem = face,
            currencyItem = currency,
            propertyItem = stat,
            currencies = [.. currencies],
            properties = [.. stats],
        });
        return part;

        SceneObject Choice()
        {
            SceneObject choice = Cell(0, "face_hero", size: 112).Get(out ItemCell cell);
            choice.Choosable(group: group).Get(out ToggleInteractable toggle);
            toggle.onInteractable.Bind(open => cell.Owned = open);
            toggle.Changed.Bind(on =>
            {
                if (on) picked(choice);
            });
            return choice;
        }

        static SceneObject Currency()
        {
            SceneObject line = Amount().Get(out ItemFixed item);
            DataSerialize.DataString owned = new("User/{Name}");
            owned.onSerialize.Bind(_ => item.Initialize(line.Name, NumberUnit.FromNumeric(owned.Value as IComparable)));
            line.Add(new DataSerialize { flag = DataSerialize.SerializeFlag.데이터_변경감지 }).data.Add(owned);
            return line;
        }
    }
}
