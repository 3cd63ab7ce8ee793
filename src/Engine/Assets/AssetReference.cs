namespace Engine;

/// <summary>Points to a loadable asset by its address, without loading it.</summary>
public readonly record struct AssetReference(string? Key)
{
    public bool HasKey => !string.IsNullOrEmpty(Key);

    public static implicit operator AssetReference(string? key) => new(key);

    public AssetLoad<T> Load<T>() where T : class => new(Key ?? "");

    /// <summary>
    /// Loads an object template at once and makes an instance of it, with the template's local placement.
    /// The asset stays loaded until the instance is destroyed.
    /// </summary>
    public SceneObject Instantiate(SceneObject? parent = null)
    {
        AssetLoad<SceneObject> load = Load<SceneObject>();
        SceneObject made = load.Wait().Clone(parent);
        made.Add<AssetInstance>(i => i.Load = load);
        return made;
    }

    public override string ToString() => Key ?? "";
}
