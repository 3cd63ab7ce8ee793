using Engine;

namespace Brix;

/// <summary>
/// Writes texts from the data tree into labels, and again in the player's new language when that changes.
/// </summary>
public sealed class TextSerialize : Component
{
    private Setup? setup;

    [Flags]
    public enum Flag
    {
        /// <summary>Writes whenever the component is enabled.</summary>
        Enable = 1,
        /// <summary>Writes at the start, and from then on whenever it is enabled.</summary>
        StartAndEnable = 2,
        언어변화_감지 = 16,
    }

    /// <summary>Where a text is found, and who shows it.</summary>
    public readonly record struct Item(DataReference data, SceneEvent<string> onSerialize);

    public readonly record struct TextColor(Label text, Color color);

    public Flag flags { get; set; }
    public List<Item> items { get; init; } = [];
    public List<TextColor> textColors { get; init; } = [];

    /// <summary>What is written again when the language changes.</summary>
    public event Action? OnSerializeAction;

    /// <summary>Whether the second colour is in force.</summary>
    public bool ToggleColor01
    {
        get => SpriteSerialize.Same(textColors[1].text.Color, textColors[1].color);
        set
        {
            if (value != ToggleColor01) SetTextColor(value ? 1 : 0);
        }
    }

    public void SetTextColor(int index) => textColors[index].text.Color = textColors[index].color;

    public void Serialize()
    {
        OnSerializeAction = null;
        for (int i = 0; i < items.Count; i++) Serialize(i);
    }

    public void Serialize(int index)
    {
        Item item = items[index];
        OnSerializeAction += Write;
        Write();

        void Write()
        {
            if (item.data.Value is { } value) item.onSerialize.Raise(value.ToString() ?? "");
            else Log.Warn($"There is no text at \"{item.data.FullPath}\".", Object);
        }
    }

    public void OnChangeLanaguage() => OnSerializeAction?.Invoke();

    protected override void OnStarted()
    {
        if (!flags.HasFlag(Flag.StartAndEnable)) return;
        Serialize();
        flags = flags & ~Flag.StartAndEnable | Flag.Enable;
    }

    protected override void OnEnabled()
    {
        if (flags.HasFlag(Flag.언어변화_감지)) setup = Setup.Instance;
        setup?.onChangeLanaguage += OnChangeLanaguage;
        if (flags.HasFlag(Flag.Enable)) Serialize();
    }

    protected override void OnDisabled()
    {
        setup?.onChangeLanaguage -= OnChangeLanaguage;
        setup = null;
        OnSerializeAction = null;
    }
}
