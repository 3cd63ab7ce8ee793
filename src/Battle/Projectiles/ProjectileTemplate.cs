/*
 * Turns a recipe into a pooled object with its motion, hitbox, pictures and event listeners. Add
 * registers the template under its address, and Build then picks one of three forms: a rain, a
 * group or a single projectile. Groups register each member through Add again, under the group's
 * address plus the member's index, so recipes can nest. Control at run time passes through the
 * listeners bound here, which fire members, show pictures and finally release life, the object
 * that the pool takes back.
 */
using Engine;
using Motion = Brix.IdleGame.ProjectileRecipe.Motion;

namespace Brix.IdleGame;

/// <summary>
/// Builds the pooled template of a projectile from its recipe.
/// Each releases itself on arrival, a group with its last member.
/// </summary>
internal sealed class ProjectileTemplate(string address, ProjectileRecipe recipe, SkillData skill, SceneObject root)
{
    private const float FanDegrees = 70, FanRadius = .7f;

    /// <summary>
    /// Used for wide homing flights: it runs into its last key with a slope of 3, steeper than a
    /// straight line.
    /// </summary>
    private static readonly Curve late = new(new(0, 0), new(1, 1, InSlope: 3));

    private readonly BrixObject life = root.Add<BrixObject>();

    /// <summary>Makes the template loadable, if it isn't yet.</summary>
    public static AssetReference Add(string address, ProjectileRecipe recipe, SkillData skill)
    {
        // The first recipe under an address stays; a later call with the same address builds
        // nothing new.
        if (!Loadables.Has(address))
            Loadables.AddTemplate(address, root => new ProjectileTemplate(address, recipe, skill, root).Build());
        return address;
    }

    private void Build()
    {
        if (recipe.Kind == Motion.Meteor) BuildRain();
        else if (recipe.Kind == Motion.Group) BuildGroup();
        else BuildSingle();
    }

    private void BuildGroup()
    {
        ProjectileGroup group = AddGroup<ProjectileGroup>();
        group.onReleasedProjectiles.Bind(life.Release);
        group.onFire.Bind(_ =>
        {
            // A member that arrives within its own Fire can leave the group empty and so release
            // it, which is why life is tested before each further member.
            for (int i = 0; i < group.Objects.Count && life.Initialized; i++) group.FireProjectile(i);
        });
    }

    // A rain can run empty between two meteors.
    private void BuildRain()
    {
        ProjectileMeteor rain = AddGroup<ProjectileMeteor>();
        rain.radius = recipe.Scatter;
        // Either the last meteor or the end of the rain can come later, so both events run the
        // same test and the later one releases.
        rain.onReleasedProjectiles.Bind(EndWhenDry);
        rain.onEnd.Bind(EndWhenDry);

        void EndWhenDry()
        {
            if (rain is { IsRaining: false, IsEmpty: true }) life.Release();
        }
    }

    private T AddGroup<T>() where T : ProjectileGroup, new() => root.Add<T>(group =>
    {
        foreach ((int index, ProjectileRecipe member) in recipe.Members.Index())
        {
            AssetReference asset = Add($"{address}/{index}", member, skill);
            // A single member starts at its own From and needs no muzzle, which also keeps
            // AddMuzzle from dividing by zero. Otherwise the copies of a member lie next to each
            // other: two members with a Count of 3 give six objects, and 3 to 5 belong to the
            // second.
            if (recipe.Count == 1)
                group.objects.Add(new(asset, root, position: member.From, option: ObjectSpawn.Option.월드오프셋));
            else group.objects.AddRange(Enumerable.Range(0, recipe.Count).Select(place =>
                new ObjectSpawn(asset, AddMuzzle(place))));
        }
    });

    private SceneObject AddMuzzle(int place)
    {
        var muzzle = new SceneObject("Muzzle", root);
        // Spreads the places evenly from -70 to 70 degrees: with a Count of 3 they get -70, 0 and
        // 70.
        muzzle.Transform.LocalEulerAngles = new(0, FanDegrees * (2f * place / (recipe.Count - 1) - 1), 0);
        // Has to follow the angles, because Forward is taken from them.
        muzzle.Transform.LocalPosition = muzzle.Transform.Forward * FanRadius;
        return muzzle;
    }

    private void BuildSingle()
    {
        Projectile projectile = AddMotion();
        projectile.option = recipe.Options;
        // With an arm, the hitbox and pictures ride on its hand while the projectile itself stays
        // on the root.
        SceneObject carrier = recipe.Arm > 0 ? AddArm(projectile) : root;
        if (recipe.Hit > 0) projectile.hitbox = carrier.Add<HitboxCycle>(circle => circle.radius = recipe.Hit);
        foreach (SkillPicture picture in recipe.Pictures)
        {
            PicturePose pose = picture.AddTo(carrier, life);
            pose.Arc = recipe.Arc;
            pose.Flight = projectile as ProjectileFlight;
        }
        if (recipe.Sound is { } sound) projectile.onFired.Bind(_ => Audio.Play(sound));
        if (recipe.Mark?.Asset is { } mark) ShowWhileOnItsWay(mark, projectile);
        foreach (AssetReference landing in recipe.Landing.Select(picture => picture.Asset))
            projectile.onArrived.Bind(() => ShowAtGoal(landing, projectile));
        projectile.onArrived.Bind(life.Release);
    }

    /// <summary>
    /// Build sends Meteor and Group elsewhere, so the last case is left to Twister. SwordSpirit
    /// needs a skill whose data is SwordSpiritData, or the cast throws.
    /// </summary>
    private Projectile AddMotion() => recipe.Kind switch
    {
        Motion.Homing => root.Add<ProjectileHoming>(p =>
        {
            p.speed = recipe.Speed;
            p.fallow = recipe.Wide ? late : Curve.Line;
        }),
        Motion.Linear => root.Add<ProjectileLinear>(p =>
        {
            p.speed = recipe.Speed;
            p.delay = recipe.Delay;
            p.fallow = recipe.Fallow;
        }),
        Motion.Time => root.Add<ProjectileTime>(p => p.SetDuration(recipe.Duration)),
        Motion.Manaul => root.Add<ProjectileManaul>(ArriveAfterPicture),
        Motion.Shield => root.Add<ProjectileShield>(p =>
        {
            p.speed = recipe.Speed;
            p.shieldRenderer = ThrownGear.AddTo(root);
        }),
        Motion.SwordSpirit =>
            root.Add(new ProjectileSwordSpirit { speed = recipe.Speed, data = (SwordSpiritData)skill }),
        _ => root.Add<ProjectileTwister>(p => p.speed = recipe.Speed),
    };

    // Counted in steps: a picture ends with a frame, and no hit may wait for one.
    private void ArriveAfterPicture(ProjectileManaul projectile)
    {
        var waiting = new SkillSteps();
        // The longest picture sets the time. Max over nullable values gives null for an empty
        // list, where plain floats would throw, so no pictures means 0 seconds.
        float seconds = recipe.Pictures.Max(picture => (float?)picture.Data.Time) ?? 0;
        projectile.onFired.Bind(_ => waiting.After(root, seconds, projectile.Arrive));
        // A pending arrival must not reach the next life of the pooled object.
        life.onRelease.Bind(waiting.Stop);
    }

    /// <summary>
    /// An arm that circles the projectile's place. With each turn the same creatures can be hit again.
    /// </summary>
    private SceneObject AddArm(Projectile projectile)
    {
        var arm = new SceneObject("Arm", root);
        arm.Add<TweenRotation>(tween =>
        {
            tween.flags = ITween.Flag.Loop;
            tween.space = TweenRotation.Space.World;
        })
            .GetEvent(ITween.When.LastPosition).Bind(projectile.ClearHitCratures);
        var hand = new SceneObject("Hand", arm);
        // The distance from the arm's pivot is the radius of the circle, so turning the arm
        // carries the hand around.
        hand.Transform.LocalPosition = new(0, 0, recipe.Arm);
        return hand;
    }

    private void ShowWhileOnItsWay(AssetReference mark, Projectile projectile)
    {
        BrixObject? shown = null;
        projectile.onFired.Bind(_ => shown = ShowAtGoal(mark, projectile));
        life.onRelease.Bind(() =>
        {
            shown?.Release();
            // Forgotten after release, so that a later life which ends before it is fired doesn't
            // release the old mark again.
            shown = null;
        });
    }

    private static BrixObject ShowAtGoal(AssetReference picture, Projectile projectile) =>
        BrixPoolManager.Spawn(null, new(picture, position: projectile.Goal, option: ObjectSpawn.Option.월드좌표));
}
