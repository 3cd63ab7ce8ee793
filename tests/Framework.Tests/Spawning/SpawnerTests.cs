using Brix;
using Engine;

namespace Framework.Tests.Spawning;

public class SpawnerTests : FrameworkTest
{
    private readonly List<string> calls = [];
    private int made;

    public SpawnerTests()
    {
        MakePump();
        Loadables.Add("tip", () =>
        {
            made++;
            return SceneObject.Template("tip", o => o.Add<BrixObject>());
        });
    }

    [Fact]
    public void Entries_are_switched_on_and_off()
    {
        SceneObject screen = new("Screen");
        AddressableSpawn spawner = new SceneObject("Spawner").Add<AddressableSpawn>(s => s.objects.AddRange(
            [
                new("tip", screen), new("tip", screen, position: new(1, 2, 0)),
                new("tip", screen, option: ObjectSpawn.Option.수동제거),
            ]));
        spawner.SpawnObject1 = true;
        spawner.SpawnObject1 = true;
        Assert.Equal(new(1, 2, 0), Assert.Single(screen.Children).Transform.LocalPosition);
        spawner.SpawnObject1 = false;
        Assert.False(spawner.SpawnObject1);
        Frame();
        Assert.Empty(screen.Children);

        spawner.SpawnObject0 = true;
        screen.Children[0].Get<BrixObject>()!.Release();
        Assert.False(spawner.SpawnObject0);

        spawner.SpawnObject0 = true;
        spawner.ReleaseAll();
        spawner.SpawnObject0 = true;
        Frame();
        Assert.True(spawner.SpawnObject0);
        Assert.Single(screen.Children);
        SceneObject manual = spawner.SpawnObject(2);
        spawner.onReleaseAll += () => calls.Add("all");
        spawner.Object.DestroyNow();
        Frame();
        Assert.Equal([manual], screen.Children);
        Assert.Equal(["all"], calls);
        Assert.Equal(2, made);
    }

    [Fact]
    public void A_single_template_is_loaded_anew_once_its_instance_is_released()
    {
        SceneObject screen = new("Screen");
        ResourcesSpawn spawner = new SceneObject("Spawner").Add<ResourcesSpawn>(s =>
        {
            s.items.Add(new()
            {
                path = "Assets/Resources/tip.prefab",
                parent = screen,
                option = ResourcesSpawn.Item.Option.Single,
            });
            s.items.Add(new() { path = "Assets/Resources/tip.prefab", parent = screen });
            s.onAniSpawned.Bind(o => calls.Add(o.Name));
        });
        spawner.Spawn(0);
        spawner.Spawn(0);
        Assert.Single(calls);
        screen.Children[0].Get<BrixObject>()!.Release();
        Frame();
        spawner.Spawn(0);
        Assert.Equal((2, 1), (made, screen.Children.Count));

        spawner.Spawn(1);
        spawner.Spawn(1);
        Assert.Equal(3, screen.Children.Count);
        spawner.Object.DestroyNow();
        Frame();
        Assert.Empty(screen.Children);
    }

    [Fact]
    public void Each_load_under_way_makes_its_instance_unless_the_spawner_is_gone()
    {
        Loadables.Delay = .5f;
        SceneObject screen = new("Screen");
        ResourcesSpawn spawner = new SceneObject("Spawner").Add<ResourcesSpawn>(s =>
            s.items.Add(new() { path = "tip", parent = screen }));
        spawner.Spawn(0);
        spawner.Spawn(0);
        for (int i = 0; i < 4; i++) Frame(.1f);
        Assert.Empty(screen.Children);
        for (int i = 0; i < 4; i++) Frame(.1f);
        Assert.Equal(2, screen.Children.Count);

        spawner.items[0].Release();
        spawner.Spawn(0);
        spawner.Object.DestroyNow();
        for (int i = 0; i < 8; i++) Frame(.1f);
        Assert.Empty(screen.Children);
    }
}
