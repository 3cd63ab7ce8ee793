/*
 * Checks how instances are spawned, placed, tied to an owner and returned to their pools. The
 * constructor sets up the pump with a BrixPoolManager, four templates and a turned parent called
 * Field. Tests then spawn either directly through BrixPoolManager.Spawn, with null for no owner,
 * or by index through a BrixObjectPool that the Owner helper builds from a list of orders. Where a
 * test expects a released instance back, it runs a frame first, because an instance is not handed
 * out again in the step in which it was released.
 */
using System.Numerics;
using Brix;
using Engine;
using static Brix.ObjectSpawn.Option;

namespace Framework.Tests.Pools;

public class BrixPoolManagerTests : FrameworkTest
{
    private readonly SceneObject field;

    public BrixPoolManagerTests()
    {
        // A low limit of two lets the test of dropped pools go over it with just four assets.
        MakePump().Object.Add<BrixPoolManager>(m => m.spawnMax = 2);
        foreach (string key in (string[])["arrow", "bag", "coin", "dust"])
            Loadables.AddTemplate(key, o => o.Add<BrixObject>());
        field = new("Field");
        field.Transform.Position = new(10, 1, 0);
        field.Transform.LocalEulerAngles = new(0, 90, 0);
    }

    /// <summary>
    /// Turning (1, 2, 3) by 90 degrees about Y gives (3, 2, -1), and adding the parent's (10, 1, 0)
    /// gives (13, 3, -1); the turns add up to 90 + 30 = 120. 월드오프셋 adds the offset unturned, giving
    /// (11, 3, 3), and 월드Y좌표 takes just the height, 2, from the order. With 위치보존 the order's
    /// position and rotation are not used at all.
    /// </summary>
    public static TheoryData<ObjectSpawn.Option, Vector3, float> Placements => new()
    {
        // From the parent at (10, 1, 0), turned by 90 degrees; the order says (1, 2, 3) and 30 degrees.
        { 0, new(13, 3, -1), 120 },
        { 월드좌표, new(1, 2, 3), 120 },
        { 월드회전, new(13, 3, -1), 30 },
        { 월드오프셋, new(11, 3, 3), 120 },
        { 월드Y좌표, new(13, 2, -1), 120 },
        { 월드오프셋 | 월드Y좌표 | 월드회전, new(11, 2, 3), 30 },
        { 위치보존 | 월드좌표, Vector3.Zero, 0 },
        { 독립, new(13, 3, -1), 120 },
    };

    [Theory]
    [MemberData(nameof(Placements))]
    public void An_instance_is_placed_by_its_options(ObjectSpawn.Option option, Vector3 position, float turn)
    {
        BrixObject spawned = BrixPoolManager.Spawn(null,
            new("arrow", field, position: new(1, 2, 3), rotation: new(0, 30, 0), option: option));
        Assert.True(Vector3.Distance(position, spawned.Transform.Position) < 1e-4, $"{spawned.Transform.Position}");
        Assert.Equal(turn, spawned.Transform.EulerAngles.Y, 1e-2);
        // 독립 is placed by way of the parent like the default, but is not attached to it.
        Assert.Same(option == 독립 ? null : field, spawned.Object.Parent);
        Assert.True(spawned.Initialized);
    }

    [Fact]
    public void What_an_owner_spawned_ends_with_it_unless_it_is_on_its_own()
    {
        List<string> calls = [];
        SceneEvent<SceneObject> spawned = new(), released = new();
        spawned.Bind(o => calls.Add($"spawned {o.Name}"));
        released.Bind(o => calls.Add($"released {o.Name}"));

        BrixObjectPool owner = Owner(
            new("arrow", field) { onSpawned = spawned, onRelease = released },
            new("coin", field, option: 수동제거));
        BrixObject arrow = owner.SpawnBrixObject(0)!, coin = owner.SpawnBrixObject(1)!;
        // An index past the last order gives null and does not throw.
        Assert.Null(owner.SpawnBrixObject(2));

        // Releasing the owner ends the arrow, while the coin stays because its order carries 수동제거.
        owner.BrixObject!.Release();
        Assert.Equal((false, true), (arrow.Initialized, coin.Initialized));
        Assert.Equal(["spawned arrow", "released arrow"], calls);

        // The next life of the owner ends its own instances again, and no more those of the last.
        Frame();
        owner.BrixObject.Initialize();
        // Spawned without an owner, yet it is the very instance the owner had in its last life. A
        // tie left over from then would end it with the owner's second release.
        BrixObject other = BrixPoolManager.Spawn(null, new("arrow"));
        Assert.Same(arrow, other);
        owner.BrixObject.Release();
        Assert.True(other.Initialized);
    }

    [Fact]
    public void An_instance_on_its_own_is_taken_off_before_its_carrier_goes()
    {
        BrixObject carrier = BrixPoolManager.Spawn(null, new("bag", field));
        // The coin has no owner but hangs below the carrier through Hand, so switching off or
        // pooling the carrier would take it along.
        BrixObject coin =
            BrixPoolManager.Spawn(null, new("coin", new SceneObject("Hand", carrier.Object), position: new(0, 1, 0)));
        Vector3 place = coin.Transform.Position;
        // The coin must be detached with its world position kept: same place, no parent, still
        // initialized.
        carrier.Release();
        Assert.Equal((true, null, place), (coin.Initialized, coin.Object.Parent, coin.Transform.Position));
    }

    [Fact]
    public void Instances_follow_their_named_parent_or_end()
    {
        SceneObject hand = new("Hand"), head = new("Head"), newHand = new("NewHand");
        // These orders name their parent instead of holding one; the names are looked up in the
        // dictionary passed to OnUpdateParentTrasnform.
        BrixObjectPool owner = Owner(new("arrow", null, "hand"), new("coin", null, "head"));
        owner.OnUpdateParentTrasnform(new Dictionary<string, SceneObject> { ["hand"] = hand, ["head"] = head });
        BrixObject arrow = owner.SpawnBrixObject(0)!, coin = owner.SpawnBrixObject(1)!;
        Assert.Equal((hand, head), (arrow.Object.Parent, coin.Object.Parent));

        // The new dictionary has no "head", so the coin is released, while the arrow moves to the
        // new "hand".
        owner.OnUpdateParentTrasnform(new Dictionary<string, SceneObject> { ["hand"] = newHand });
        Assert.Equal((newHand, false), (arrow.Object.Parent, coin.Initialized));
        Assert.Equal([arrow], owner.ParentSpawnObjects.Keys);
        // A release also takes the instance out of ParentSpawnObjects, so a later update of
        // parents can't move something that is back in its pool.
        arrow.Release();
        Assert.Empty(owner.ParentSpawnObjects);
    }

    [Fact]
    public void Pools_without_instances_in_use_are_dropped_oldest_first()
    {
        BrixObject arrow = Spawn("arrow"), bag = Spawn("bag");
        bag.Release();
        Spawn("coin");
        Assert.Equal(["arrow", "bag", "coin"], BrixPoolManager.SpawnPool);
        // Spawning an asset again moves its name to the end, behind "coin". The first arrow is
        // then released, but this second one is still in use and keeps the pool. Only "bag" has
        // nothing in use, so it is the one dropped, and three names remain in spite of the limit
        // of two.
        Spawn("arrow");
        arrow.Release();
        Spawn("dust");
        Assert.Equal(["coin", "arrow", "dust"], BrixPoolManager.SpawnPool);
        // SpawnPool keeps the order and SpawnManagers the lookup; both must hold the same names
        // after a drop.
        Assert.Equal(BrixPoolManager.SpawnPool.Order(), BrixPoolManager.SpawnManagers.Keys.Order());
        // The dropped pool's instances are gone after a frame, and the asset can still be spawned
        // anew.
        Frame();
        Assert.False(bag.Alive);
        Spawn("bag");

        static BrixObject Spawn(string asset) => BrixPoolManager.Spawn(null, new(asset));
    }

    [Fact]
    public void Instances_come_home_when_the_scene_of_their_owner_ends()
    {
        BrixObject? arrow = null;
        Scene scene = Scenes.Load("Battle", () => Owner(new ObjectSpawn("arrow", new SceneObject("Bow"))));
        Frame();
        arrow = Scenes.FindAny<BrixObjectPool>()!.SpawnBrixObject(0);
        // The arrow hangs on Bow, which ends with the scene. It has to be moved under
        // BrixPoolManager.Root before that, or the pool would keep a destroyed instance.
        Scenes.Unload(scene);
        Assert.Equal((true, BrixPoolManager.Root), (arrow!.Alive, arrow.Object.Parent));
        Frame();
        Assert.Same(arrow, BrixPoolManager.Spawn(null, new("arrow")));
    }

    [Fact]
    public void What_cannot_be_spawned_says_why()
    {
        Loadables.AddTemplate("stone", _ => { });
        Assert.Equal("\"stone\" can't be pooled: its template carries no BrixObject. Add one to the template's root.",
            Assert.Throws<InvalidOperationException>(() => BrixPoolManager.Spawn(null, new("stone"))).Message);
        // A missing asset also leaves a line in the log, which the test has to take out with
        // TakeLog.
        Assert.Throws<InvalidOperationException>(() => BrixPoolManager.Spawn(null, new("nothing")));
        Assert.Equal(["There is no asset \"nothing\"."], TakeLog());
    }

    private static BrixObjectPool Owner(params ObjectSpawn[] orders)
    {
        SceneObject owner = new("Owner");
        BrixObject life = owner.Add<BrixObject>();
        BrixObjectPool pool = owner.Add<BrixObjectPool>(p => p.objects.AddRange(orders));
        // The life is started by hand only if the object is active; in an inactive hierarchy the
        // pool is returned with its owner not yet initialized.
        if (owner.ActiveInHierarchy) life.Initialize();
        return pool;
    }
}
