using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;

namespace Brix.Match3;

/// <summary>Starts the board's engine, and puts what the game mode loads under its addresses.</summary>
internal sealed class BoardAssets : InitializeAsset
{
    public const string Address = "Assets/Match3", Field = "Match3/Field", Shuffle = "Match3/Shuffle";

    public override void Initialize()
    {
        // The title may load the content more than once.
        if (Manager.Instance is not null) return;
        new Manager.Shipped().Initialize();
        Loadables.AddTemplate(Field, root =>
        {
            int columns = Data.Root.Dictionary("Match3", true).List("Size", true).Int(0);
            BoardLook.Compose(root, cells: columns + .5f);
            BoardLook.Hood(root, columns);
        });
        Loadables.Add(Shuffle, () => SceneObject.Template(ShuffleNotice));
    }

    private static SceneObject ShuffleNotice() =>
        Chip(Body(Words.Of("화면/글/보석섞기")).Heavy().Unbroken())
            .Padded(new(Look.Space.Edge, 0)).Pin(.5f, .12f).Fitted(height: false).With<Image>(i => i.Hit = false);
}
