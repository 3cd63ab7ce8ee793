using Brix.Core;
using Engine;

namespace Brix.Q5;

/// <summary>The list of the game's languages, a row for each.</summary>
public sealed class Languages : Component
{
    /// <summary>The first row, and the template of the others.</summary>
    public required SceneObject language { get; init; }

    /// <summary>A row was picked, whether that changed anything or not: the list goes.</summary>
    public SceneEvent onSelected { get; } = new();

    public static void SetLanguage(SceneObject row, string iso, string name)
    {
        row.GetBelow<Label>(inactive: true)!.Text = name;
        Image flag = row.GetAllBelow<Image>(inactive: true).First(image => image.Object.Name == "Flag");
        flag.Sprite = SpriteAtlasLoader.GetSprite("Icon", "flag_" + iso);
    }

    public void Select(SceneObject row)
    {
        Setup.Instance!.CurrentISO = row.Name;
        onSelected.Raise();
    }

    protected override void OnStarted()
    {
        List<Setup.Language> languages = Setup.Instance!.Languages;
        SceneObject[] rows =
            language.InstantiateSceneObjects(languages.Count, [.. languages.Select(known => known.iso!)]);
        foreach ((SceneObject row, Setup.Language known) in rows.Zip(languages))
        {
            SetLanguage(row, known.iso!, known.name!);
            row.Find("Current")!.Active = known == Setup.Instance.CurrentLanguage;
        }
    }
}
