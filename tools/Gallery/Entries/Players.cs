using Brix;
using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;

namespace Gallery.Entries;

/// <summary>
/// A figure that is led from the interface: its motions by number, held poses, real time, a name that stays over its
/// head, and a window of its own.
/// </summary>
public sealed class Players : IEntry
{
    private const string Figure = "hero_boat";

    public string Name => "players";

    public void Build(SceneObject canvas)
    {
        Diorama.Build("meadow");
        new SceneObject("Camera") { Tag = "MainCamera" }.Add<FieldCamera>(c =>
            c.Free = () => new(0, Screen.Height * .45f, Screen.Width, Screen.Height * .5f));
        SceneObject actor = new("Actor");
        FigureRenderer figure = actor.Add<FigureRenderer>(f => f.Figure = Figure);
        actor.Add<MotionPlayer>(p =>
        {
            p.Blend = Puppet.Blend;
            foreach (Motion motion in figure.Puppet.Motions()) p.Include(motion);
        });
        SceneObject told = Heading("동작").Get(out Label ended);
        PlayAnimation player = actor.Add<PlayAnimation>(p =>
            p.onAnyFinishEvent.Bind(clip => ended.Text = $"동작 · {clip} 끝"));
        string[] clips = [.. actor.Get<MotionPlayer>()!.States.Select(s => s.Name)];
        HoldAnimation hold = actor.Add<HoldAnimation>(h => h.states = [new("attack", .2f), new("victory", .4f)]);

        SceneObject name = Chip(Body("종이배").Center()).Pin(.5f, .5f).Fitted().Under(canvas);
        name.Add<FallowRectTransform>(f =>
        {
            f.target = actor.Transform;
            f.position = new(0, 4.4f, 0);
        });
        HideCanvas hide = new SceneObject("Hide").Add<HideCanvas>(h => h.sceneObjects.Add(name));
        CameraViewport view = new SceneObject("View") { Active = false }.Add<CameraViewport>(v =>
        {
            v.rect = new(.1f, .45f, .8f, .5f);
            v.cullingMask = -1;
        });

        Sheet(
            told,
            Cells(4, 96, 12, [.. clips.Select((clip, i) => Secondary(clip, () => player.Play(i)))]),
            Heading("멈춘 자세"),
            Line(12,
                Secondary("attack", () => hold.Hold(0)).GrowX(),
                Secondary("victory", () => hold.Hold(1)).GrowX(),
                Secondary("풀기", hold.Resume).GrowX()),
            Row(
                Body("이름표").GrowX(),
                Switch(true, Show),
                Body("작은 창").GrowX().Right(),
                Switch(false, on => view.Object.Active = on)))
        .Pin(.5f, 1).Width(1080).Fitted(width: false).Under(canvas);

        void Show(bool on)
        {
            if (on) hide.Show();
            else hide.Hide();
        }
    }
}
