/*
 * Runs the skills of the catalogue one after another through the same fight and checks that each
 * reaches somebody, shows its pictures and leaves no trace. A skill is played twice: first it is
 * halted with its caster alive, then the caster is killed while shots may still fly. Afterwards
 * the creatures are released and the pools must be back at zero. Findings are gathered in one list
 * of faults, so a single run names the failures of several skills.
 */
using Brix;
using Brix.IdleGame;
using Brix.Q5;
using Engine;

namespace Battle.Tests.Skills;

public sealed class EverySkillTests : SkillTest
{
    [Fact]
    public void Every_skill_of_the_content_acts_and_leaves_nothing_behind()
    {
        List<string> faults = [];
        foreach (SkillData data in SkillCatalogue.All.Where(skill => skill.Name != "가만히있기"))
        {
            Hits.Clear();
            SkillBehaviour skill = Caster<SkillBehaviour>(data.Name);
            // Immediate skills are used beside another one. What a summon hits counts for its summoner.
            SkillBehaviour? beside = skill.IsImmediate ? skill.Owner.Skills[0].behaviour : null;
            beside?.Select = true;
            // Hits of the skill used beside do not count. Without one the name compared is null,
            // so any hit will do.
            bool Acted() => Hits.Exists(hit => hit.Skill != beside?.Data.Name);
            CreatureBehaviour mate = Put("A", Team.A, -2);
            // One point out of 100,000 gives a healing skill somebody to heal.
            mate.Properties!["생명력"] = 1L;
            CreatureBehaviour[] foes = [Foe(2), Foe(3, 1.5f), Foe(1.6f, -2.6f)];
            CreatureBehaviour[] all = [skill.Owner, mate, .. foes];
            // Taken before the first step, so that whatever the fight adds stands out. The
            // comparison below is one-sided: it reports what is new on a creature, not what is
            // missing.
            string[][] before = [.. all.Select(one => Appearance.Of(one.Object))];
            if (skill is SacrificeBehaviour) Kill(mate);

            for (int tenths = 0; tenths < 50 && !Acted(); tenths++) Run(.1);
            if (!Acted()) faults.Add($"{data.Name} reached nobody");

            // Stops the caster, then gives effects and projectiles 14 s to run out before looks
            // are compared.
            skill.Owner.Controller.Transition("홀드");
            Run(14);
            foreach ((CreatureBehaviour one, string[] first) in all.Zip(before))
                faults.AddRange(Appearance.Of(one.Object).Except(first)
                    .Select(left => $"{data.Name} leaves on {one.Data.name}: {left}"));

            // A pool comes into being with the first spawn of its asset, so a picture without a
            // pool has not been shown.
            faults.AddRange(PicturesOf(data).Where(picture => !BrixPoolManager.SpawnManagers.ContainsKey(picture.Key!))
                .Select(picture => $"{data.Name} never shows {picture.Key}"));

            // Once more: what is still in the air outlives its caster, and ends by itself.
            Hits.Clear();
            skill.Owner.Controller.Transition("시작");
            for (int tenths = 0; tenths < 50 && !Acted(); tenths++) Run(.1);
            // SacrificeBehaviour is excused here, because its dead mate was provided for the first
            // round only.
            if (!Acted() && skill is not SacrificeBehaviour)
                faults.Add($"{data.Name} reached nobody the second time");
            Kill(skill.Owner);
            for (int seconds = 0; seconds < 14 && IProjectile.Projectiles.Count > 0; seconds++) Run(1);
            if (IProjectile.Projectiles.Count > 0) faults.Add($"{data.Name} never ended");
            // The creatures go first, as they hold objects of the pools themselves. Only then must
            // the number in use be 0 in each pool.
            Manager.Instance.ReleaseAllCreatures();
            Run(1.2);
            faults.AddRange(BrixPoolManager.SpawnManagers
                .Where(pool => pool.Value.refCount > 0)
                .Select(pool => $"{data.Name} left {pool.Key}"));
            // Reports one line a skill, but empties the whole log, so that the next skill is not
            // blamed for it and Dispose finds nothing.
            faults.AddRange(TakeLog().Take(1).Select(line => $"{data.Name}: {line}"));
        }
        // Works on a copy, because Worn spawns objects and could add a pool during the
        // enumeration.
        faults.AddRange(BrixPoolManager.SpawnManagers.ToArray().SelectMany(pool => Worn(pool.Key, pool.Value)));
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    [Fact]
    public void No_two_of_the_heros_skills_look_or_sound_alike()
    {
        List<SkillData> skills = Manager.Instance.GetCreatureData(CreatureData.Hero).skills;
        // Takes the sound of the first show, or that of the first projectile's first member if
        // there is none. Two silent skills would count as alike, since null is one value.
        IEnumerable<string?> sounds = skills.Select(skill => skill.Look)
            .Select(look => look.Shows.FirstOrDefault()?.Sound ?? look.Projectiles[0].Members[0].Sound);
        Assert.Equal(skills.Count, sounds.Distinct().Count());
        Assert.Equal(skills.Count, skills.Select(skill => skill.hitEffects[0].asset).Distinct().Count());
    }

    /// <summary>
    /// Lists the assets a skill can show. Each projectile is put in front of its own members, so
    /// that its landing and mark are looked at too, and OfType drops the pictures that are not set.
    /// </summary>
    private static IEnumerable<AssetReference> PicturesOf(SkillData skill) =>
    [
        .. skill.hitEffects.Select(effect => effect.asset),
        .. new[] { skill.Look.Effect }.OfType<SkillPicture>()
            .Concat(skill.Look.Shows.SelectMany(show => show.Pictures))
            .Concat(skill.Look.Strike)
            .Concat(skill.Look.Projectiles.SelectMany(shot => shot.Members.Prepend(shot)).SelectMany(shot =>
                shot.Landing.Concat(new[] { shot.Mark }.OfType<SkillPicture>())))
            .Select(picture => picture.Asset),
    ];

    /// <summary>What has been used must come back as a new one, and what lies on the ground covers nobody.</summary>
    private static IEnumerable<string> Worn(string asset, BrixPoolManager.ManagerObjectPool pool)
    {
        if (pool.Count == 0) return [];
        BrixObject used = Take();
        // The order matters: the used object is taken out first, then the pool is emptied, so that
        // the next one has to be made new and can serve as the measure.
        pool.Clear();
        BrixObject made = Take();
        Run(.02);
        return
        [
            .. Appearance.Of(used.Object).Except(Appearance.Of(made.Object))
                .Select(left => $"{asset} comes back with {left}"),
            .. made.Object.GetAllBelow<EffectRenderer>()
                .Where(shown => EffectLibrary.Find(shown.Effect!).Flat && shown.SortingOrder >= 0)
                .Select(shown => $"{asset} covers who stands on {shown.Effect}"),
        ];

        // A creature is spawned through Put, which also sets its stats and starts it; any other
        // asset comes straight from its pool. If no creature has the asset, the default pair has a
        // null key and the second branch is taken.
        BrixObject Take() =>
            Manager.Instance.CreatureComponents.FirstOrDefault(kind => kind.Value.asset.Key == asset).Key is { } name
                ? Put(name, Team.A, 0)
                : BrixPoolManager.Spawn(null, new(asset));
    }
}
