using Engine;

namespace Brix;

public static partial class Widgets
{
    /// <summary>
    /// Ties a part to a list of conditions such as "Quests/{Name}/조건", where "{Name}" is the part's name.
    /// </summary>
    /// <param name="holds">Told at the start and whenever the answer changes.</param>
    /// <param name="text">Gets what is still missing, in the player's words.</param>
    public static SceneObject Requiring(this SceneObject part, string path, Action<bool> holds, Label? text = null)
    {
        part.Add<ConditionsBehaviour>(c =>
        {
            c._conditions = DataReference.Parse(path);
            c.onCondition.Bind(holds);
            if (text is not null) c.onMissing.Bind(words => text.Text = words);
        });
        return part;
    }
}
