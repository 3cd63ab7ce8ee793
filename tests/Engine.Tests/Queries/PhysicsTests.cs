using System.Numerics;

namespace Engine.Tests.Queries;

public class PhysicsTests : SceneTest
{
    private readonly Collider[] found = new Collider[8];

    private static CylinderCollider Creature(string name, Vector3 at, string layer = "TeamA")
    {
        SceneObject o = new(name) { Layer = Layers.Get(layer) };
        o.Transform.Position = at;
        return o.Add<CylinderCollider>();
    }

    private string Names(int count) => string.Join(" ", found.Take(count).Select(c => c.Object.Name));

    [Fact]
    public void Queries_report_enabled_creatures_of_the_masks_layers_in_order()
    {
        CylinderCollider a = Creature("a", new(0, 0, 0)),
            b = Creature("b", new(1, 0, 0)), c = Creature("c", new(2, 0, 0), "Outside");
        Creature("far", new(9, 0, 0));
        int all = Layers.Mask("TeamA", "Outside");
        Assert.Equal("a b c", Names(Physics.OverlapSphere(new(1, 1, 0), 1, all, found)));
        Assert.Equal("a b", Names(Physics.OverlapSphere(new(1, 1, 0), 1, Layers.Mask("TeamA"), found)));
        Assert.Equal("a", Names(Physics.OverlapSphere(new(1, 1, 0), 1, all, found.AsSpan(0, 1))));

        a.Enabled = false;
        b.Object.Active = false;
        Assert.Equal("c", Names(Physics.OverlapCapsule(new(0, 9, 0), new(2, -9, 0), 1, all, found)));
        a.Enabled = true;
        Assert.Equal("c a", Names(Physics.OverlapBox(new(1, 1, 0), new(1), Quaternion.Identity, all, found)));
        Assert.Equal(4, new[] { a, b, c, Creature("d", default) }.Select(x => x.Id).Distinct().Count());
    }

    [Theory]
    [InlineData(1.49f, 1, 0, true)]     // a body of radius 0.5 and height 2 stands at the origin
    [InlineData(1.51f, 1, 0, false)]
    [InlineData(0, 2.99f, 0, true)]
    [InlineData(0, 3.01f, 0, false)]
    [InlineData(1.2f, 2.71f, 0, true)]  // over the rim: 0.7 beside and 0.71 above it
    [InlineData(1.22f, 2.72f, 0, false)]
    [InlineData(0, -.99f, 0, true)]
    [InlineData(1.05f, 1, 1.05f, true)]
    [InlineData(1.07f, 1, 1.07f, false)]
    public void A_ball_of_radius_1_touches_a_body(float x, float y, float z, bool touches)
    {
        Creature("a", default);
        Assert.Equal(touches ? 1 : 0, Physics.OverlapSphere(new(x, y, z), 1, -1, found));
        Assert.Equal(touches ? 1 : 0, Physics.OverlapCapsule(new(x, y, z), new(x * 3, y, z * 3), 1, -1, found));
    }

    [Fact]
    public void Tilted_boxes_and_capsules_agree_with_their_points()
    {
        CylinderCollider body = Creature("a", new(0, -1, 0));
        Random random = new(7);
        float Any() => random.NextSingle() * 2 - 1;
        int touched = 0;
        for (int i = 0; i < 300; i++)
        {
            Vector3 center = new Vector3(Any(), Any(), Any()) * 1.6f,
                half = new Vector3(Any(), Any(), Any()) * .5f + new Vector3(.6f);
            Quaternion turn = Rotations.Euler(new Vector3(Any(), Any(), Any()) * 180);
            bool box = i % 2 == 0;
            if (!box) half = new(0, half.Y * 2, 0);
            Vector3 axis = Vector3.Transform(new(0, half.Y, 0), turn);

            const int parts = 12;
            float nearest = float.MaxValue;
            for (int n = 0; n < (parts + 1) * (parts + 1) * (parts + 1); n++)
            {
                Vector3 share = new Vector3(n % 13, n / 13 % 13, n / 169) * (2f / parts) - Vector3.One;
                Vector3 point = center + Vector3.Transform(share * half, turn);
                nearest = MathF.Min(nearest, Vector3.Distance(point, body.ClosestPoint(point)));
            }
            float gap = box ? 0 : .3f, spacing = half.Length() / parts;
            bool touches = 1 == (box
                ? Physics.OverlapBox(center, half, turn, -1, found)
                : Physics.OverlapCapsule(center - axis, center + axis, gap, -1, found));
            Assert.True(touches ? nearest <= gap + spacing : nearest >= gap, $"Case {i}: {touches} at {nearest}");
            touched += touches ? 1 : 0;
        }
        Assert.InRange(touched, 60, 240);
    }

    [Fact]
    public void Hit_volumes_follow_their_object_and_its_size()
    {
        CylinderCollider creature = Creature("a", new(3, 0, 0));
        SceneObject weapon = new("weapon");
        weapon.Transform.LocalScale = new(2);
        weapon.Transform.Position = new(0, 1, 0);
        weapon.Transform.EulerAngles = new(0, 90, 0);
        (HitCollider Volume, Vector3 Size)[] volumes =
        [
            (weapon.Add<SphereCollider>(s =>
            {
                s.Radius = .5f;
                s.Center = new(0, 0, 1);
            }), new(2)),
            (weapon.Add<BoxCollider>(b =>
            {
                b.Size = new(.2f, .4f, 1);
                b.Center = new(0, 0, 1);
            }), new(2, .8f, .4f)),
            (weapon.Add<CapsuleCollider>(c =>
            {
                c.Radius = .1f;
                c.Height = 1;
                c.Direction = 2;
                c.Center = new(0, 0, 1);
            }),
                new(2, .4f, .4f)),
        ];
        foreach ((HitCollider volume, Vector3 size) in volumes)
        {
            Assert.True(Vector3.Distance(new(2, 1, 0), volume.Bounds.Center) < 1e-4f, $"{volume.Bounds}");
            Assert.True(Vector3.Distance(size, volume.Bounds.Size) < 1e-4f, $"{volume.Bounds}");
            Assert.True(Physics.Penetrates(volume, weapon.Transform.Position, weapon.Transform.Rotation, creature));
            Assert.False(Physics.Penetrates(volume, new(-1, 1, 0), weapon.Transform.Rotation, creature));
            Assert.False(Physics.Penetrates(volume, weapon.Transform.Position, Quaternion.Identity, creature));
        }
        Assert.Equal(new Bounds(new(3, 1, 0), new(1, 2, 1)), creature.Bounds);
        Assert.Equal(new(2.5f, .5f, 0), creature.ClosestPoint(new(0, .5f, 0)));
    }

    [Theory]
    [InlineData(-5, 0, 1, 0, 4f)]
    [InlineData(0, 0, 1, 0, 1f)]        // from inside: the way out
    [InlineData(-5, 0, -1, 0, null)]
    [InlineData(-5, 3, 1, 0, null)]
    [InlineData(-2, 1, .6f, .8f, null)]
    [InlineData(-2, -1, .8f, .6f, 1.25f)]
    public void A_ray_meets_the_face_of_a_box(float x, float z, float toX, float toZ, float? distance) =>
        Assert.Equal(distance, new Bounds(default, new(2, 1, 4)).Hit(new(x, 0, z), new(toX, 0, toZ)));

    [Fact]
    public void Unknown_layers_are_named() =>
        Assert.StartsWith("There is no layer \"TeamE\". Known are: Default, ",
            Assert.Throws<ArgumentException>(() => Layers.Get("TeamE")).Message);
}
