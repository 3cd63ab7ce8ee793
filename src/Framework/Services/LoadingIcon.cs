using Engine;

namespace Brix;

/// <summary>
/// The busy sign. It is shown for as long as anybody holds it under a key, with the text of the latest.
/// </summary>
public sealed class LoadingIcon : Component
{
    private readonly List<(string Key, string Text)> list = [];
    private bool standsAside;

    public static LoadingIcon? Instance { get; private set; }

    public SceneEvent<string> onText { get; } = new();

    /// <summary>
    /// While what everybody waits for needs the player's answer, the sign keeps off the dialog below it.
    /// </summary>
    public bool StandsAside
    {
        get => standsAside;
        set
        {
            standsAside = value;
            Object.Active = !value && list.Count > 0;
        }
    }

    public static void Show(string key, string text) => Instance?.ShowLoading(key, text);

    /// <summary>With the text at a path of the data root.</summary>
    public static void ShowWithTable(string key, string path) => Instance?.ShowLoading(key, Data.String(path, ""));

    public static void Hide(string key) => Instance?.HideLoading(key);

    public void ShowLoading(string key, string text = "")
    {
        onText.Raise(text);
        list.Add((key, text));
        Object.Active = !standsAside;
        Object.ToFront();
    }

    public void HideLoading(string key)
    {
        int index = list.FindIndex(held => held.Key == key);
        if (index < 0) return;
        list.RemoveAt(index);
        if (index < list.Count) return;
        if (list.Count == 0) Object.Active = false;
        else onText.Raise(list[^1].Text);
    }

    protected override void OnCreated()
    {
        Instance = this;
        Scenes.KeepAcrossScenes(Object.Root);
        Object.Active = false;
    }

    protected override void OnDestroyed()
    {
        if (Instance == this) Instance = null;
    }

    internal static void Reset() => Instance = null;
}
