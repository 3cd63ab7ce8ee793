using Engine;

namespace Brix;

/// <summary>
/// Ties texts to the data tree: they are written at the start, whenever the object is enabled, and as wanted when
/// the data or the language changes. A key "{Name}" in a path stands for the name of the object, so that one row
/// serves for all data rows.
/// </summary>
public sealed partial class DataSerialize : Component
{
    private const string NameKey = "{Name}";

    private object?[] array = [];
    private Action<object?>[]? dataEvents;
    private Setup? setup;
    private bool started;

    public SerializeFlag flag { get; set; }
    public List<DataString> data { get; init; } = [];
    public List<FormatString> formatStrings { get; init; } = [];
    public List<FormatData> formatData { get; init; } = [];

    /// <summary>The value of an entry as it was last read.</summary>
    public object? GetData(int index) => array[index];

    public void Serialize()
    {
        for (int i = 0; i < data.Count; i++) Serialize(i);
        foreach (FormatString format in formatStrings) format.OnSerialize(null);
        foreach (FormatData format in formatData) format.OnSerialize(null);
    }

    /// <summary>Reads all anew, under another name of the object when one is given.</summary>
    public void Restart(string? name = null)
    {
        if (!string.IsNullOrEmpty(name)) Object.Name = name;
        if (started) Enabled = false;
        Enabled = true;
    }

    protected override void OnCreated()
    {
        array = new object?[data.Count];
        foreach (FormatString format in formatStrings) format.Initialize(array);
        foreach (FormatData format in formatData) format.Initialize(array);
    }

    protected override void OnStarted()
    {
        if (flag.HasFlag(SerializeFlag.데이터_변경감지)) MakeEvents();
        started = true;
        Begin();
    }

    protected override void OnEnabled()
    {
        if (started) Begin();
    }

    protected override void OnDisabled()
    {
        if (!started) return;
        setup?.onChangeLanaguage -= Serialize;
        setup = null;
        for (int i = 0; i < data.Count; i++)
        {
            if (dataEvents is not null && data[i].data.Keys is { } keys) DataUpdateEvent.Remove(dataEvents[i], keys);
            data[i].data.Restore();
        }
    }

    protected override void OnDestroyed()
    {
        dataEvents = null;
        foreach (FormatString format in formatStrings) format.Release();
        foreach (FormatData format in formatData) format.Release();
    }

    private void Begin()
    {
        foreach (DataString entry in data) entry.data.Replace(NameKey, Object.Name);
        // Listening comes first: whoever is handed a text may switch the object off, which ends it again.
        if (flag.HasFlag(SerializeFlag.언어_변경감지) && Setup.Instance is { } current)
        {
            setup = current;
            setup.onChangeLanaguage += Serialize;
        }
        for (int i = 0; i < dataEvents?.Length; i++)
            if (data[i].data.Keys is { } keys) DataUpdateEvent.Add(dataEvents[i], keys);
        Serialize();
    }

    /// <summary>What runs when an entry's data changes: the entry first, then the formats that show it.</summary>
    private void MakeEvents()
    {
        dataEvents = new Action<object?>[data.Count];
        for (int i = 0; i < data.Count; i++)
        {
            int index = i;
            dataEvents[i] = _ => Serialize(index);
        }
        foreach (FormatString format in formatStrings) format.AddAction(dataEvents, array);
        foreach (FormatData format in formatData) format.AddAction(dataEvents, array);
    }

    private void Serialize(int index)
    {
        array[index] = data[index].Value;
        data[index].onSerialize.Raise(array[index]?.ToString() ?? "");
    }
}
