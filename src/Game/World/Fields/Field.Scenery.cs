using Engine;

namespace Brix.Q5;

public sealed partial class Field
{
    private string lastScene = "";
    private SceneObject? scenery;
    private Routine? loading;

    public bool IsCratedScene => scenery.Alive() && !IsLoading;

    internal bool IsLoading => loading is { Done: false };

    /// <summary>The diorama; fields with the same background share it.</summary>
    public SceneObject? Scenery => scenery.OrNull();

    private void LoadScenery(string sceneAsset)
    {
        Stop(loading);
        loading = Run(Load(sceneAsset));
    }

    // PERF: clearing the old field, building the new one and starting it each have a frame of their own.
    private IEnumerator<Wait?> Load(string sceneAsset)
    {
        yield return null;
        if (sceneAsset != lastScene || !scenery.Alive())
        {
            scenery.OrNull()?.DestroyNow();
            lastScene = sceneAsset;
            scenery = Place.Build(sceneAsset, Object);
            yield return null;
        }
        loading = null;
        onCreated.Raise(FieldID);
    }
}
