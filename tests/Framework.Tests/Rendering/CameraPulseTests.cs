/*
 * Tests that camera shakes show in the drawn picture and never in the camera's own transform. A
 * pass hooked into Camera.Pass notes the position each camera is drawn from, and the tests compare
 * it with the transform after the frame. Shakes are started by index through a CameraPulseOwner,
 * or by Tremor.Feel, which decides whether a blow is felt. CameraPulse.Shaking is static, so one
 * shake at a time is under way for everyone.
 */
using System.Numerics;
using Brix;
using Engine;

namespace Framework.Tests.Rendering;

public class CameraPulseTests : FrameworkTest
{
    private readonly Camera camera;
    private readonly CameraPulseOwner owner;
    private Vector3 drawnFrom;

    public CameraPulseTests()
    {
        // Ordered before the main camera, so the last position noted in a frame is the main
        // camera's.
        new SceneObject("Backdrop").Add<Camera>(c => c.Order = -1);
        camera = new SceneObject("Camera") { Tag = "MainCamera" }.Add<Camera>();
        camera.Transform.LocalPosition = new(3, 2, -10);
        Camera.Pass = new(c => drawnFrom = c.Transform.Position);
        owner = new SceneObject("Owner").Add<CameraPulseOwner>(o => o.pulse = new()
        {
            impulse =
            [
                new(1, new(.5f), new(1)),
                new(.3f, default, new(1)),
                new(.8f, default, new(9)),
                new(1, default, new(.1f), null, 0, CameraPulse.Option.ViewportSpace | CameraPulse.Option.UnscaledTime),
            ],
        });
    }

    [Fact]
    public void A_shake_is_seen_and_leaves_the_camera_in_its_place()
    {
        owner.Pulse(0);
        for (int i = 0; i < 9; i++)
        {
            Frame(.1f);
            Assert.InRange(Vector3.Distance(drawnFrom, camera.Transform.Position), .7f, 1.5f);
            // The offset exists only while drawing; code that reads the transform between frames
            // must see the resting place.
            Assert.Equal(new(3, 2, -10), camera.Transform.Position);
        }
        Frame(.1f);
        Assert.Equal((false, new Vector3(3, 2, -10)), (CameraPulse.Shaking, drawnFrom));
        // An index outside the list starts nothing and does not throw.
        owner.Pulse(99);
        Assert.False(CameraPulse.Shaking);
    }

    [Fact]
    public void Only_a_longer_shake_takes_the_place_of_one_under_way()
    {
        owner.Pulse(0);
        for (int i = 0; i < 5; i++) Frame(.1f);
        // Half a second of the first shake is left, more than the .3 asked for, so the request is
        // dropped. Had it taken over, the shake would have ended before the four frames below are
        // through.
        owner.Pulse(1);
        for (int i = 0; i < 4; i++) Frame(.1f);
        Assert.True(CameraPulse.Shaking);
        // Now .1 is left and .8 is asked for, so the new shake takes over: it still runs after .7
        // seconds and is over after .9.
        owner.Pulse(2);
        for (int i = 0; i < 7; i++) Frame(.1f);
        Assert.True(CameraPulse.Shaking);
        Frame(.2f);
        Assert.False(CameraPulse.Shaking);
    }

    [Fact]
    public void Whoever_disables_shaking_must_enable_it_again()
    {
        owner.Pulse(0);
        owner.EnablePulse = false;
        // Disabling is counted: two calls need two calls to undo them, so the single enable below
        // is not enough. Meanwhile the shake is held, not used up: after two seconds it still
        // counts as under way, though nothing is seen.
        owner.EnablePulse = false;
        owner.EnablePulse = true;
        for (int i = 0; i < 20; i++) Frame(.1f);
        Assert.Equal((true, new Vector3(3, 2, -10)), (CameraPulse.Shaking, drawnFrom));
        // The chained assignment calls the setter twice.
        owner.EnablePulse = owner.EnablePulse = true;
        Frame(.1f);
        Assert.NotEqual(new(3, 2, -10), drawnFrom);
    }

    [Fact]
    public void Blows_are_felt_now_and_then_and_never_once_shaking_is_off()
    {
        // The calls run in this order and depend on each other: a blow soon after another is not
        // felt, unless it is heavy.
        Assert.Equal([true, false, true, false], new[]
        {
            IsFelt(Tremor.Strength.Slight), IsFelt(Tremor.Strength.Slight), IsFelt(Tremor.Strength.Heavy),
            IsFelt(Tremor.Strength.Firm),
        });
        // After fifteen seconds even a slight blow is felt again.
        for (int i = 0; i < 150; i++) Frame(.1f);
        Assert.True(IsFelt(Tremor.Strength.Slight));

        for (int i = 0; i < 150; i++) Frame(.1f);
        owner.EnablePulse = false;
        // A blow felt while shaking is off is dropped, not saved up for when it is enabled again.
        Tremor.Feel(Tremor.Strength.Heavy);
        owner.EnablePulse = true;
        Assert.False(CameraPulse.Shaking);

        // Nor does one come late, when the player is back.
        Screen.Minimised = true;
        Tremor.Feel(Tremor.Strength.Heavy);
        Screen.Minimised = false;
        Assert.False(CameraPulse.Shaking);

        bool IsFelt(Tremor.Strength strength)
        {
            Tremor.Feel(strength);
            bool felt = CameraPulse.Shaking;
            // Lets the shake run out, so that the next call does not mistake it for its own.
            for (int i = 0; i < 4; i++) Frame(.1f);
            return felt;
        }
    }

    [Fact]
    public void Amounts_may_be_parts_of_the_picture_and_go_on_while_the_game_stands()
    {
        camera.Transform.LocalPosition = new(30, 2, -10);
        camera.Transform.LocalEulerAngles = new(36.87f, 0, 0);
        // The game stands still, but the entry has the UnscaledTime option and must go on.
        Clock.TimeScale = 0;
        owner.Pulse(3);
        float farthest = 0;
        for (int i = 0; i < 9; i++)
        {
            Frame(.1f);
            // A shake swings through its middle, so only the largest distance says how strong it
            // was.
            farthest = MathF.Max(farthest, Vector3.Distance(drawnFrom, camera.Transform.Position));
        }
        // A tenth of a picture ten units high.
        Assert.InRange(farthest, .2f, 1);
    }
}
