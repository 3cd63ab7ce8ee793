using System.Numerics;

namespace Engine.Tests.Scene;

public class ScenesTests : SceneTest
{
    [Fact]
    public void A_blueprint_builds_every_clone_anew()
    {
        List<string> story = [];
        SceneObject list = new("list"), pressed = new("pressed") { Active = false };
        SceneObject row = SceneObject.Blueprint("보상", o =>
        {
            SceneObject icon = new("Icon", o);
            Recorder recorder = o.Add<Recorder>(r => r.Story = story);
            recorder.On["created"] = r => Assert.Same(icon, r.Object.Find("Icon"));
            SceneObject.Blueprint("칸", cell => cell.Add<Recorder>(r => r.Story = story), o);
        }, list);
        Assert.Equal("보상 created, 보상 enabled, 칸 created, 칸 enabled", string.Join(", ", story));
        story.Clear();

        row.Name = "첫째";
        row.Layer = 5;
        row.Tag = "row";
        row.Transform.LocalPosition = new Vector3(1, 2, 3);
        _ = new SceneObject("not copied", row);
        SceneObject clone = row.Clone(list);
        Assert.Equal(("첫째", 5, "row", new Vector3(1, 2, 3), 2),
            (clone.Name, clone.Layer, clone.Tag, clone.Transform.LocalPosition, clone.Children.Count));
        Assert.Equal("첫째 created, 첫째 enabled, 칸 created, 칸 enabled", string.Join(", ", story));
        Assert.Same(clone, clone.Find("칸")!.Clone(clone).Parent);

        row.Active = false;
        story.Clear();
        Assert.False(row.Clone(list).Active);
        Assert.Empty(story);
    }

    [Fact]
    public void A_template_stays_outside_every_scene()
    {
        List<string> story = [];
        SceneObject template =
            SceneObject.Template("t", o => new SceneObject("part", o).Add<Recorder>(r => r.Story = story));
        Frame();
        Assert.Equal(("", 0, false), (template.ScenePath, story.Count, template.ActiveInHierarchy));
        Assert.NotNull(template.GetBelow<Recorder>());
        SceneObject clone = template.Clone();
        Assert.Equal(("Kept", 2), (clone.ScenePath, story.Count));
    }

    [Fact]
    public void Hooks_of_a_scene_run_once_it_is_complete()
    {
        string found = "";
        Scenes.SceneLoaded += name => found += name;
        Engine.Scene scene = Scenes.Load("Game", () =>
        {
            new SceneObject("first").Add<Recorder>(r =>
                r.On["created"] = _ => found += Scenes.Find("/last/part")?.Path + " ");
            _ = new SceneObject("part", new SceneObject("last"));
        });
        Assert.Equal(("/last/part Game", "Game"), (found, Scenes.Active.Name));

        Assert.Throws<InvalidDataException>(() =>
            Scenes.Load("Broken", () => { _ = new SceneObject("x"); throw new InvalidDataException(); }));
        Assert.Equal((scene, null), (Scenes.Active, Scenes.Find("/x")));
    }

    [Fact]
    public void Kept_objects_survive_the_change_of_scenes()
    {
        SceneObject early = new("early");
        SceneObject kept = null!, lost = null!;
        Scenes.Load("Title", () =>
        {
            kept = new("kept");
            lost = new("lost");
        });
        Scenes.Load("Sky", () => { });
        Scenes.KeepAcrossScenes(kept);
        Scenes.LoadAlone("Game", () => { });
        Assert.Equal((true, true, false, 1), (early.Alive, kept.Alive, lost.Alive, Scenes.All.Count));
        Scenes.Unload(Scenes.Get("Game")!);
        Assert.Equal("Kept", new SceneObject("new").ScenePath);
    }

    [Fact]
    public void Searches_go_depth_first_and_pass_by_what_is_switched_off()
    {
        SceneObject root = new("root"), off = new("off", root) { Active = false }, on = new("on", root);
        Recorder hidden = new SceneObject("a", off).Add<Recorder>(), shown = new SceneObject("a", on).Add<Recorder>();
        on.Tag = "MainCamera";
        off.Tag = "MainCamera";

        Assert.Same(shown, root.GetBelow<Recorder>());
        Assert.Same(hidden, root.GetBelow<Component>(inactive: true));
        Assert.Equal([hidden, shown], root.GetAllBelow<Recorder>(inactive: true));
        Assert.Same(shown, Scenes.FindAny<Recorder>());
        Assert.Same(shown.Object, root.Find("on/a"));
        Assert.Null(root.Find("on/b"));
        Assert.Same(hidden.Object, Scenes.Find("/root/off/a"));
        Assert.Same(on, Scenes.FindByTag("MainCamera"));
        on.Active = false;
        Assert.Null(Scenes.FindByTag("MainCamera"));
        Assert.Null(hidden.Object.GetUp<Recorder>());
        Assert.Same(hidden, new SceneObject("deep", hidden.Object).GetUp<Recorder>(inactive: true));

        off.ToFront();
        Assert.Equal((1, 0), (off.SiblingIndex, on.SiblingIndex));
    }
}
