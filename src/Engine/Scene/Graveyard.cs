namespace Engine;

/// <summary>What is to be destroyed once the frame's hooks have run.</summary>
internal static class Graveyard
{
    private static readonly List<object> Doomed = [];

    public static void Add(object target) => Doomed.Add(target);

    public static void Empty()
    {
        for (int i = 0; i < Doomed.Count; i++)
        {
            if (Doomed[i] is SceneObject o) o.DestroyNow();
            else ((Component)Doomed[i]).DestroyNow();
        }
        Doomed.Clear();
    }

    public static void Reset() => Doomed.Clear();
}
