using Brix;
using Brix.IdleGame;
using Engine;
using static Play.Expedition;

namespace Game.Tests.World;

public sealed class ReuseTests
{
    /// <summary>More than any pool holds after so short a fight: the last that is taken has never been used.</summary>
    private const int Many = 60;

    [Fact]
    public void What_a_fight_has_used_comes_back_as_if_it_were_new()
    {
        using var trip = new Expedition(prepare: user =>
        {
            OnEarlyStage(user);
            user.Dictionary("스테이지", true)["현재"] = "00000009";
        });
        trip.Next();
        trip.Enter(Quest);
        Talkbox.Say(Player.Creature!, "하나", lifeTime: 1);
        Talkbox.Say(Party.Partners.First(), "둘", lifeTime: 2);
        trip.Next();
        UntilWave();

        List<string> worn = [];
        // Creatures need somebody who gives them their stats.
        foreach (string asset in BrixPoolManager.SpawnManagers.Keys.ToArray())
            if (!asset.StartsWith("Creatures/")) Compare(asset, () => BrixPoolManager.Spawn(null, new(asset)));
        CreatureBehaviour monster = Field.Monsters[0];
        Compare("life bar", () =>
        {
            var bar = (HPBar)HPBar.HPBars!.New();
            bar.Initialize(monster);
            return bar;
        });
        Compare("bubble", () => Talkbox.Say(monster, "셋")!);
        Assert.True(worn.Count == 0, string.Join('\n', worn));

        void Compare(string kind, Func<BrixObject> take)
        {
            BrixObject[] taken = [.. Enumerable.Range(0, Many).Select(_ => Take())];
            string[] made = Appearance.Of(taken[^1].Object);
            worn.AddRange(taken.SelectMany(one => Appearance.Of(one.Object)).Except(made)
                .Select(left => $"{kind}: {left}"));
            foreach (BrixObject one in taken) one.Release();

            BrixObject Take()
            {
                SharedRandom.Seed(1);
                return take();
            }
        }
    }
}
