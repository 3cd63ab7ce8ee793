using System.Globalization;
using Brix;
using Brix.Core;
using Engine;

/// <summary>
/// A row for each key, which sends the number typed beside it. The game has no rule that would take it.
/// </summary>
public sealed class CheatKeys : Component
{
    public string[] CheatKeyArrs { get; set; } = [];

    /// <summary>The first row, and the template of the others.</summary>
    public SceneObject ItemObj { get; set; } = null!;

    public sealed record CheatObj(string key, Label title, InputField value, Button btn)
    {
        public void OnClick()
        {
            if (!long.TryParse(value.Text, CultureInfo.InvariantCulture, out long number)) return;
            ApiGateway.Instance!.SendObject("TestCheatKeys", new ListObject { key, number });
            value.Text = "";
        }
    }

    protected override void OnCreated()
    {
        foreach ((string key, SceneObject row) in CheatKeyArrs.Zip(
            ItemObj.InstantiateSceneObjects(CheatKeyArrs.Length)))
        {
            var cheat = new CheatObj(
                key, row.Find("Title")!.Get<Label>()!, row.GetBelow<InputField>()!, row.Find("Image")!.Get<Button>()!);
            cheat.btn.Clicked.Add(cheat.OnClick);
            cheat.title.Text = key;
        }
    }
}
