using System.Text.RegularExpressions;
using Brix;
using Engine;

namespace Game.Tests.Screens.Character;

/// <summary>Base of the tests of the hero's pages. After each, nothing was refused and the server agrees.</summary>
public abstract class HeroPageTest : ScreenTest
{
    protected static SkillPlay Bar => MainScreen.Instance!.SkillBar.GetBelow<SkillPlay>()!;
    protected static string Toasted => Read(Toast.Instance!.Object);

    /// <param name="document">Keys that replace those of a new player's document, as JSON.</param>
    protected void Begin(string document, bool fights = false, string language = "ko") => Play = new(Who.New, user =>
    {
        foreach ((string key, object? value) in (DictionaryObject)Json.ToJsonObject(document)!) user[key] = value;
    }, language, fights);

    protected void OpenPage(string page)
    {
        Play.Tap("Character");
        Play.Tap("Character/" + page);
        GamePlay.Pass(3);
    }

    protected void Tap(params string[] controls)
    {
        foreach (string control in controls) Play.Tap(control);
    }

    /// <summary>Says yes to the question about a price.</summary>
    protected void Pay()
    {
        Play.Tap($"{ExpenseQnA.Instance!.Object.Name}/{ExpenseQnA.Instance.buttons[0].Object.Name}");
        GamePlay.Pass(15);
    }

    /// <summary>What the row of that name says.</summary>
    protected static string Row<T>(string door, string name) where T : Component =>
        Read(RowOf<T>(door, name).Object);

    protected static string Read(SceneObject part) => string.Join(" | ", part.GetAllBelow<Label>()
        .Select(label => Regex.Replace(label.Text, "<[^>]*>", "")).Where(text => text.Length > 0));
}
