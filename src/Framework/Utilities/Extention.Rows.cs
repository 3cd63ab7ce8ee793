using Engine;

namespace Brix.Core;

public static partial class Extention
{
    /// <summary>
    /// The rows of a list: the template itself, and clones of it beside it. An array that is handed in only grows, so
    /// that rows are used again. For a count of 0 the template is hidden, and is still the one element.
    /// </summary>
    /// <param name="names">Given to the elements in order.</param>
    public static SceneObject[] InstantiateSceneObjects(
        this SceneObject template, int count, IReadOnlyList<string>? names = null, SceneObject[]? array = null) =>
        Fill(template, template, count, names, array, clone => clone, element => element);

    /// <summary>As for objects; the elements are the clones' components of that class.</summary>
    public static T[] InstantiateSceneObjects<T>(
        this T template, int count, IReadOnlyList<string>? names = null, T[]? array = null) where T : Component =>
        Fill(template, template.Object, count, names, array, clone => clone.Get<T>()!, element => element.Object);

    private static T[] Fill<T>(
        T first, SceneObject template, int count, IReadOnlyList<string>? names, T[]? array,
        Func<SceneObject, T> toElement, Func<T, SceneObject> toObject)
    {
        int filled = array?.Length ?? 1;
        if (array is null)
        {
            array = new T[Math.Max(count, 1)];
            array[0] = first;
            if (count == 0) template.Active = false;
        }
        else if (filled < count) Array.Resize(ref array, count);
        for (int i = filled; i < array.Length; i++) array[i] = toElement(template.Clone(template.Parent));
        for (int i = 0; i < names?.Count; i++) toObject(array[i]).Name = names[i];
        return array;
    }
}
