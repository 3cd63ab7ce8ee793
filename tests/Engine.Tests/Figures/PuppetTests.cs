using System.Numerics;
using Brix;
using Engine.Backend;

namespace Engine.Tests.Figures;

public sealed class PuppetTests : SceneTest
{
    /// <summary>A picture as drawn: its name's place in the order, and the middle of its corners.</summary>
    private static List<Vector2> Draw(Puppet puppet)
    {
        var device = (Recording)Graphics.Device;
        Graphics.BeginFrame();
        var list = new DrawList();
        list.Begin(Matrix4x4.Identity, new(0, 0, 100, 100));
        puppet.Draw(list, Vector2.One);
        list.End();
        Graphics.EndFrame();
        return [.. device.Batches.SelectMany(b => b.Vertices).Chunk(4)
            .Select(c => (c[0].Position + c[2].Position) / 2).Select(p => new Vector2(p.X, p.Y))];
    }

    [Theory]
    [InlineData("hero_sleepy", "attack", 1, "Impact .18, Impacted .24, Attacked .44")]
    [InlineData("lanterneater", "attack", 1.4f, "Impact .18, Impacted .24, Attacked .44")]
    [InlineData("dew", "death", 1, "Dead 1.08")]
    public void Moments_come_once_at_their_time(string figure, string clip, float tempo, string moments)
    {
        foreach (float delta in new[] { 1 / 240f, 1 / 30f, .3f })
        {
            var puppet = new Puppet(figure);
            float now = 0;
            var raised = new List<(string Name, float Time)>();
            puppet.Moment.Add(name => raised.Add((name, now)));
            puppet.Play(clip);
            while (now < 4) { now += delta; puppet.Advance(delta); }

            string[][] expected = [.. moments.Split(", ").Select(m => m.Split(' '))];
            Assert.Equal(expected.Select(e => e[0]), raised.Select(r => r.Name));
            foreach (var (e, r) in expected.Zip(raised))
                Assert.InRange(
                    r.Time - float.Parse(e[1], System.Globalization.CultureInfo.InvariantCulture) * tempo,
                    -1e-3f, delta + 1e-3f);
        }
    }

    [Fact]
    public void A_figure_of_the_scene_moves_by_itself()
    {
        Puppet puppet = new SceneObject("Figure").Add<FigureRenderer>(figure => figure.Figure = "dew").Puppet;
        Frame();
        List<Vector2> before = Draw(puppet);
        Frames(20);
        Assert.NotEqual(before, Draw(puppet));
    }

    [Theory]
    [InlineData("hero_sleepy")]
    [InlineData("lanterneater")]
    public void A_figure_is_as_broad_as_it_is_drawn(string name)
    {
        Puppet puppet = new(name);
        Draw(puppet);
        IReadOnlyList<RecordedBatch> goes = ((Recording)Graphics.Device).Batches;
        float[] drawn = [.. goes.SelectMany(go => go.Vertices).Select(corner => corner.Position.X)];
        // The outline comes on top.
        Assert.InRange(puppet.Breadth.Min - drawn.Min(), -1, 12);
        Assert.InRange(drawn.Max() - puppet.Breadth.Max, -1, 12);
    }

    [Fact]
    public void A_listener_may_start_another_clip()
    {
        var puppet = new Puppet("dew");
        int hits = 0;
        puppet.Moment.Add(_ => { hits++; puppet.Play("hurt", then: "idle"); });
        puppet.Play("attack");
        for (int i = 0; i < 10; i++) puppet.Advance(.3f);
        Assert.Equal((1, "idle"), (hits, puppet.Clip!.Name));
    }

    [Fact]
    public void A_new_clip_takes_over_smoothly()
    {
        var puppet = new Puppet("hero_sleepy");
        puppet.Play("victory");
        puppet.Advance(.28f);
        List<Vector2> last = Draw(puppet);
        puppet.Play("stun");
        for (int i = 0; i < 12; i++)
        {
            puppet.Advance(.01f);
            List<Vector2> now = Draw(puppet);
            if (now.Count == last.Count)
                Assert.All(now.Zip(last), p => Assert.InRange(Vector2.Distance(p.First, p.Second), 0, 60));
            last = now;
        }
        var there = new Puppet("hero_sleepy");
        there.Play("stun");
        there.Advance(.12f);
        Assert.All(Draw(there).Zip(last), p => Assert.InRange(Vector2.Distance(p.First, p.Second), 0, .1f));
    }

    [Fact]
    public void A_player_of_motions_moves_it_alike()
    {
        Puppet alone = new("hero_sleepy"), played = new("hero_sleepy");
        MotionPlayer player = new SceneObject("hero").Add<MotionPlayer>(p => p.Blend = Puppet.Blend);
        foreach (Motion motion in played.Motions()) player.Include(motion);
        List<string> moments = [];
        player.Moment.Add(moments.Add);
        foreach (string clip in (string[])["victory", "attack"])
        {
            alone.Play(clip);
            player.Play(clip);
            for (int i = 0; i < 12; i++)
            {
                Frame(.02f);
                alone.Advance(.02f);
                played.Advance(.02f);
                float near = i * .02f < Puppet.Blend ? 3 : .05f;    // the two blend a little differently
                Assert.All(Draw(alone).Zip(Draw(played)), p =>
                    Assert.InRange(Vector2.Distance(p.First, p.Second), 0, near));
            }
        }
        Assert.Equal(["Impact"], moments);
    }

    [Fact]
    public void Turning_mirrors_the_whole_figure_about_its_ground_point()
    {
        var puppet = new Puppet("snail");
        puppet.Play("attack");
        puppet.Advance(.15f);
        List<Vector2> left = Draw(puppet);
        puppet.FacesLeft = false;
        Assert.All(Draw(puppet).Zip(left), p =>
            Assert.InRange(Vector2.Distance(p.First, p.Second with { X = -p.Second.X }), 0, .01f));
    }

    [Fact]
    public void Gear_replaces_the_parts_of_its_slot_and_can_be_hidden()
    {
        var puppet = new Puppet("hero_boat");
        int plain = Draw(puppet).Count;
        puppet.Wear("cloak_travel");
        Assert.Equal(plain + 2, Draw(puppet).Count); // the cloak and its outline
        puppet.Hide("cloak", true);
        Assert.Equal(plain, Draw(puppet).Count);
        Assert.Throws<KeyNotFoundException>(() => puppet.Wear("cloak_of_nobody"));
    }

    [Fact]
    public void Every_figure_plays_every_clip_and_every_piece_fits_every_doll()
    {
        foreach (string name in FigureLibrary.Names)
        {
            var puppet = new Puppet(name);
            if (puppet.Data.Skeleton == "doll")
                foreach (string piece in FigureLibrary.Gear.Keys) puppet.Wear(piece);
            foreach (string clip in FigureLibrary.Skeleton(puppet.Data.Skeleton).Order)
            {
                puppet.Play(clip);
                puppet.Advance(.2f);
                Assert.Equal(clip == "attack" ? puppet.Data.Attack : clip, puppet.Clip!.Name);
                Assert.NotEmpty(Draw(puppet));
            }
        }
    }

    [Fact]
    public void A_missing_figure_is_named_and_stood_in_for()
    {
        var puppet = new Puppet("nobody");
        Assert.Single(Draw(puppet));
        Assert.Equal(
            [
                "\"look/figures/nobody\" can't be read: There is no file \"look/figures/nobody\" in the content.",
                "There is no picture \"look/figures/missing\" in the content.",
            ], TakeLog());
    }
}
