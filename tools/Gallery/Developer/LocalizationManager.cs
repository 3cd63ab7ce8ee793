using Engine;

/// <summary>The smallest way to speak several languages: one label, and its text for each.</summary>
public sealed class LocalizationManager : Component
{
    public Label label { get; set; } = null!;

    /// <summary>By the language's code.</summary>
    public Dictionary<string, string> localizedTexts { get; } = [];

    public void SetLocalizedText(string language) =>
        label.Text = localizedTexts.GetValueOrDefault(language) ?? localizedTexts["en"];

    protected override void OnStarted()
    {
        localizedTexts["en"] = "Hello";
        localizedTexts["ko"] = "안녕하세요";
        localizedTexts["ja"] = "こんにちは";
        localizedTexts["zh-cn"] = "你好";
    }
}
