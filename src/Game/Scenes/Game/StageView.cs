using System.Globalization;
using System.Numerics;
using Brix.Kit;
using Brix.Server;
using Engine;

namespace Brix;

/// <summary>The player's stage at rest: its diorama, and on it the hero dressed as his documents say.</summary>
internal sealed class StageView : Component
{
    private static readonly Vector3 place = new(-.6f, 0, -.6f);
    private static readonly string[] worn = ["User", "장착"];

    private FigureRenderer hero = null!;

    protected override void OnCreated()
    {
        int stage = BlackboardNet.HexToID(Player.User.Dictionary("스테이지").String("현재", ""), 0), chapter = BlackboardNet.ChapterIndex(stage);
        string scene = Data.Root.Dictionary("Chapters", true).Dictionary(chapter.ToString(CultureInfo.InvariantCulture), true).String("배경", "")!;
        Cast.Name(Diorama.Build(Path.GetFileNameWithoutExtension(scene).ToLowerInvariant(), Object), $"{chapter + 1}-{BlackboardNet.FieldIndex(stage) + 1}");

        hero = Cast.Add(Player.User.String("CreatureID", "") == "B" ? "hero_boat" : "hero_sleepy", place, parent: Object);
        hero.Ring = true;
        Dress(null);
        new SceneObject("Camera", Object).Add<FieldCamera>(c => (c.Target, c.Free) = (hero.Transform, Free));
    }

    protected override void OnEnabled() => DataUpdateEvent.Add(Dress, worn);

    protected override void OnDisabled() => DataUpdateEvent.Remove(Dress, worn);

    private void Dress(object? update)
    {
        foreach (string id in Player.User.List("장착").Take(BlackboardNet.Inventories.Length - 1).OfType<string>())
            if (Q5.Inventory.Instance.FindItem(BlackboardNet.HexToID(id, 0)) is { mesh: { } piece } item) hero.Puppet.Wear(piece, item.color);
    }

    /// <summary>Between the top bar and the lower edge.</summary>
    private static Rect Free()
    {
        (WindowFit fit, Vector2 window) = (new(), new(Screen.Width, Screen.Height));
        float scale = fit.Scale(window), above = Look.Layout("freeMain").Y * scale;
        float height = MathF.Min(Screen.Height - above, Screen.Width * .84f);
        return new(0, (Screen.Height - above - height) * .5f, Screen.Width, height);
    }
}
