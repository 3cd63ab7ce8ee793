namespace Engine.Tests.Scene;

public class LifeCycleTests : SceneTest
{
    private readonly List<string> story = [];

    private SceneObject Recorded(string name, SceneObject? parent = null, string on = "", Action<Recorder>? act = null)
    {
        SceneObject made = new(name, parent);
        made.Add<Recorder>(r =>
        {
            r.Story = story;
            if (act is not null) r.On[on] = act;
        });
        return made;
    }

    private void Told(string expected)
    {
        Assert.Equal(expected, string.Join(", ", story));
        story.Clear();
    }

    [Fact]
    public void Hooks_run_in_order_and_those_of_activation_inside_the_call()
    {
        SceneObject o = Recorded("a");
        Told("a created, a enabled");
        Frame();
        Told("a started, a frame, a late");
        Frame();
        Told("a step, a frame, a late");

        o.Active = false;
        Told("a disabled");
        Frame();
        Told("");
        o.Active = true;
        o.Get<Recorder>()!.Enabled = false;
        Told("a enabled, a disabled");
        o.Get<Recorder>()!.Enabled = true;
        Frame();
        Told("a enabled, a step, a frame, a late");

        o.Destroy();
        Assert.True(o.Alive());
        Frame();
        Told("a step, a frame, a late, a disabled, a destroyed");
        Assert.False(o.Alive());
        Assert.Null(o.OrNull());
    }

    [Fact]
    public void Nothing_is_created_below_an_object_that_is_switched_off()
    {
        SceneObject parent = new("p") { Active = false };
        SceneObject child = Recorded("c", parent);
        Frame();
        Told("");
        Assert.True(child.Active);
        Assert.False(child.ActiveInHierarchy);

        parent.Active = true;
        Told("c created, c enabled");
        parent.SetParent(new SceneObject("off") { Active = false }, keepWorld: false);
        Told("c disabled");
        parent.DestroyNow();
        Told("c destroyed");
    }

    [Fact]
    public void An_object_that_switches_itself_off_when_created_is_enabled_only_when_switched_on_again()
    {
        SceneObject o = Recorded("fade", on: "created", act: r => r.Object.Active = false);
        Frame();
        Told("fade created");
        o.Active = true;
        Told("fade enabled");
        Frame();
        Told("fade started, fade frame, fade late");
    }

    [Fact]
    public void A_component_may_switch_itself_on_and_off_in_one_call()
    {
        SceneObject o = new("skill");
        Recorder skill = o.Add<Recorder>(r =>
        {
            r.Story = story;
            r.Enabled = false;
            r.On["enabled"] = self => self.Enabled = false;
        });
        Told("skill created");
        skill.Enabled = true;
        Assert.False(skill.Enabled);
        Told("skill enabled, skill disabled");
        Frame();
        Told("");
    }

    [Fact]
    public void Hooks_may_rebuild_the_tree_they_run_in()
    {
        SceneObject root = new("root") { Active = false };
        Recorded("a", root, "created", r => r.Object.DestroyNow());
        Recorded("b", root, "enabled", r => Recorded("made", r.Object.Parent!));
        Recorded("c", root, "created", r => r.Object.ToBack());
        Recorded("d", root);
        root.Active = true;
        Assert.Equal(["c", "b", "d", "made"], root.Children.Select(o => o.Name));
        Assert.Equal(
            [
                "a created", "a destroyed", "b created", "b enabled", "c created",
                "c enabled", "d created", "d enabled", "made created", "made enabled",
            ],
            story.Order());
        story.Clear();
        root.DestroyNow();
        Assert.Equal(8, story.Count);
    }

    [Fact]
    public void Whatever_hooks_do_the_tree_is_settled_afterwards()
    {
        for (int seed = 0; seed < 200; seed++)
        {
            Random random = new(seed);
            List<SceneObject> objects = [];
            int depth = 0;

            void Meddle()
            {
                if (depth > 3 || objects.Count > 60) return;
                depth++;
                SceneObject o = objects[random.Next(objects.Count)], other = objects[random.Next(objects.Count)];
                bool related = other.Path.StartsWith(o.Path, StringComparison.Ordinal);
                switch (random.Next(7))
                {
                    case 0 or 1 when o.Alive: o.Active = !o.Active; break;
                    case 2 when o.Get<Recorder>() is { } r: r.Enabled = !r.Enabled; break;
                    case 3 when o.Alive && other.Alive && !related: o.SetParent(other, false); break;
                    case 4 when o.Alive: Add(o); break;
                    case 5 when objects.Count > 10: o.DestroyNow(); break;
                    case 6 when o.Alive: o.ToFront(); break;
                }
                depth--;
            }

            void Add(SceneObject? parent)
            {
                SceneObject made = new($"o{objects.Count}", parent);
                objects.Add(made);
                made.Add<Recorder>(r =>
                {
                    r.Story = story;
                    foreach (string hook in (string[])["created", "enabled", "disabled", "destroyed", "started"])
                        r.On[hook] = _ => { if (random.Next(3) == 0) Meddle(); };
                });
            }

            for (int i = 0; i < 6; i++) Add(null);
            for (int i = 0; i < 60; i++)
            {
                if (i % 10 == 9) Frame();
                else Meddle();
                foreach (SceneObject o in objects.Where(o => o.Alive))
                {
                    Assert.Equal(o.Active && (o.Parent?.ActiveInHierarchy ?? true), o.ActiveInHierarchy);
                    Assert.Equal(o.Get<Recorder>()!.Enabled && o.ActiveInHierarchy,
                        o.Get<Recorder>()!.EnabledInHierarchy);
                }
            }
            foreach (var hooks in story.Select(line => line.Split(' ')).GroupBy(words => words[0], words => words[1]))
            {
                Assert.True(hooks.Count(h => h == "created") <= 1 && hooks.Count(h => h == "started") <= 1
                    && hooks.Count(h => h == "destroyed") <= 1);
                Assert.Equal("created", hooks.First());
                Assert.InRange(hooks.Count(h => h == "enabled") - hooks.Count(h => h == "disabled"), 0, 1);
            }
            Scenes.Roots.ToList().ForEach(o => o.DestroyNow());
            story.Clear();
            Assert.All(TakeLog(), line => Assert.Contains(" is destroyed and cannot be ", line));
        }
    }

    [Fact]
    public void A_failing_hook_is_logged_and_costs_only_itself()
    {
        Recorded("bad", on: "frame", act: _ => throw new InvalidDataException("boom"));
        Recorded("good");
        Frame();
        Told("bad created, bad enabled, good created, good enabled, bad started, good started, "
            + "bad frame, good frame, bad late, good late");
        Assert.Equal(["/bad: InvalidDataException: boom"], TakeLog());
    }

    [Fact]
    public void Quitting_is_announced_before_the_scenes_fall()
    {
        Recorded("a", on: "disabled", act: _ => story.Add(Scenes.Quitting ? "knows" : "does not know"));
        SceneLoop.Current.Pause(true);
        SceneLoop.Current.Pause(false);
        SceneLoop.Current.Quitting += () => story.Add("quitting");
        SceneLoop.Current.Quit();
        Told("a created, a enabled, a paused, a resumed, quitting, a quit, a disabled, knows, a destroyed");
    }

    [Fact]
    public void Misuse_names_the_state_and_the_remedy()
    {
        SceneObject parent = new("p"), child = new("c", parent), gone = new("gone");
        Recorder lost = gone.Add<Recorder>();
        gone.DestroyNow();
        parent.Active = false;
        Recorder asleep = child.Add<Recorder>();

        (Action Misuse, string Message)[] cases =
        [
            (() => gone.Active = false, "/gone is destroyed and cannot be switched off. Test Alive() first."),
            (() => gone.Add<Recorder>(), "/gone is destroyed and cannot be given a component. Test Alive() first."),
            (() => _ = new SceneObject("x", gone),
                "/gone is destroyed and cannot be given a child. Test Alive() first."),
            (() => lost.Enabled = true, "/gone (Recorder) is destroyed and cannot be switched. Test Alive() first."),
            (() => parent.SetParent(child, false),
                "/p cannot move under /p/c, which is part of it. Move that part out first."),
            (() => child.Clone(), "/p/c is no blueprint and cannot be cloned. Make it with SceneObject.Blueprint."),
            (() => asleep.Run(Enumerable.Empty<Wait?>().GetEnumerator()),
                "/p/c (Recorder) cannot run a routine while its object is not active. Activate the object first."),
            (() => Scenes.KeepAcrossScenes(child),
                "/p/c is no root object and cannot be kept by itself. Keep /p, or move it out first."),
        ];
        foreach ((Action misuse, string message) in cases)
            Assert.Equal(message, Assert.Throws<InvalidOperationException>(misuse).Message);
    }
}
