using Engine;

namespace Brix;

/// <summary>Gives the text on its object one of its colours, for events to call.</summary>
public class TextMeshBehaviour : Component
{
    private Label? textMesh;

    public List<Color> colors { get; set; } = [];

    public void SetColor(int index) => textMesh!.Color = colors[index];

    protected override void OnCreated() => textMesh = Object.Get<Label>();
}
