using System.Numerics;
using Brix;
using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;

namespace Gallery.Entries;

/// <summary>
/// What comes and goes without being made anew: coins that fly and come to rest, stars where the window is touched,
/// rows that go when they are pressed.
/// </summary>
public sealed class Pools : IEntry
{
    private const string Coin = "Gallery/Coin";
    private const int Thrown = 8;

    public string Name => "pools";

    public void Build(SceneObject canvas)
    {
        Diorama.Build("meadow");
        new SceneObject("Ground").Add<Ground>();
        new SceneObject("Camera") { Tag = "MainCamera" }.Add<FieldCamera>(c =>
            c.Free = () => new(0, Screen.Height * .45f, Screen.Width, Screen.Height * .5f));

        Loadables.Add(Coin, () => SceneObject.Template("Coin", Throw));
        new SceneObject("Pools").Add<BrixPoolManager>();
        SceneObject chest = new("Chest");
        BrixObjectPool coins = chest.Add<BrixObjectPool>(p =>
            p.objects.Add(new(Coin, chest, position: new(0, 1, 0), option: ObjectSpawn.Option.독립)));

        SceneObject list = Column(8).Height(420), row = SceneObject.Template(Gone);
        SceneObjectPool rows = null!;
        int made = 0;
        Sheet(
            Line(Look.Space.Gap,
                Primary("던지기", () =>
                {
                    for (int i = 0; i < Thrown; i++) coins.Spawn(0);
                }).GrowX(),
                Secondary("거두기", coins.Release).GrowX(),
                Secondary("줄 더하기", () => Add()).GrowX()),
            list).Pin(.5f, 1).Width(1080).Fitted(width: false).Under(canvas);
        rows = new(row.Clone(list).Get<BrixObject>()!, 0);
        for (int i = 0; i < 3; i++) Add();

        SceneObject touches = SceneObject.Loose("Touches", rect: true).Cover().Under(canvas);
        touches.Add(new TouchEffect { effect = SceneObject.Template(Star) });
        SceneLoop.Current.Post(() => coins.Spawn(0));

        void Add() => rows.New().Object.GetBelow<Label>()!.Text = $"{++made}번째 줄 · 누르면 사라져요";
    }

    private static void Throw(SceneObject coin)
    {
        coin.Add<EffectRenderer>(e =>
        {
            e.Effect = "coin";
            e.Frame = 0;
            e.Scale = .65f;
        });
        coin.Add<ThrownBody>();
        RigidbodyBehaviour body = coin.Add<RigidbodyBehaviour>(r => r.items.Add(new(0, new(-2, 4, -1), new(2, 7, 1))));
        BrixObject life = coin.Add<BrixObject>();
        life.onInitialized.Bind(() => body.SetVelocity(0));
        body.onSleepRigidbody.Bind(life.Release);
    }

    private static SceneObject Gone()
    {
        SceneObject row = Row(Body("").GrowX());
        BrixObject life = row.Add<BrixObject>();
        return row.Clickable(life.Release);
    }

    private static SceneObject Star()
    {
        SceneObject star = Icon("star", 120);
        TweenAlpha fade = star.Add<TweenAlpha>(t =>
        {
            t.From = 1;
            t.To = 0;
            t.duration = .5f;
        });
        TweenScale size = star.Add<TweenScale>(t =>
        {
            t.From = new(.3f);
            t.To = Vector3.One;
            t.duration = .5f;
        });
        fade.GetEvent(ITween.When.LastPosition).Bind(() => star.Active = false);
        star.Add<TweenGroup>(g => g.tweens = [fade, size]);
        return star;
    }
}
