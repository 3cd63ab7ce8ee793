namespace Brix.IdleGame;

public static class Extention
{
    /// <summary>
    /// Lets formulas read a dictionary: by key, by a path with points, or from the data root after a point.
    /// </summary>
    public static Func<string, object?, object?> ToParameters(this DictionaryObject dictionary) =>
        (key, def) => Interaction.GetNumeric(dictionary, key, def);
}
