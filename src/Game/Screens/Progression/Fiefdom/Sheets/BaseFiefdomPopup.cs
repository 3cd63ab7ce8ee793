using Engine;

namespace Brix.UI;

/// <summary>
/// What the sheets of all buildings share: they follow the building's record, and keep their head up to date.
/// </summary>
public class BaseFiefdomPopup : Component
{
    public required string Key { get; init; }
    public required BuildingArchitectureItem Architecture { get; init; }
    public Label GradeTxt => Architecture.GradeTxt;
    public Label NameTxt => Architecture.NameTxt;
    public SpriteSerialize Icon => Architecture.IconSer;

    public long Lv { get; private set; }
    public long Grade { get; private set; }

    private string[] RecordKeys => $"{Estate.Records}/{Key}".ToCachedKeys();

    public virtual void UpdateFiefdom(object? value)
    {
        Estate estate = Estate.Of(Key);
        if (Architecture is { Object.Active: true }) Architecture.SetData(estate.Record, Key);
        Lv = estate.Level;
        Grade = estate.Grade;
        GradeTxt.Text = $"{Grade + 1}";
        NameTxt.Text = estate.Title;
        Icon.Sprite = estate.PictureAt(estate.Grade);
        SetData(estate.Row, estate.Record);
    }

    /// <summary>Fills what is the building's own, from its row of the table and its record, if it has one.</summary>
    public virtual void SetData(DictionaryReader FiefdomDict, DictionaryReader UserDict)
    {
    }

    protected override void OnEnabled()
    {
        UpdateFiefdom(null);
        DataUpdateEvent.Add(UpdateFiefdom, RecordKeys);
    }

    protected override void OnDisabled() => DataUpdateEvent.Remove(UpdateFiefdom, RecordKeys);
}
