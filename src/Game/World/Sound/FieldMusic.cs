using Brix.Server;
using Engine;

namespace Brix;

/// <summary>Chooses the music of the battlefield. While a screen or a cut scene plays its own, it waits.</summary>
internal sealed class FieldMusic : Component
{
    /// <summary>A boss who was beaten before has no music until he has lived so many seconds.</summary>
    private const float HoldsOut = 5;

    private static readonly AssetReference meadow = "sound/music_field", snow = "sound/music_snow";
    private static readonly AssetReference lilac = "sound/music_lilac", morning = "sound/music_morning";
    private static readonly AssetReference boss = "sound/music_boss", duel = "sound/music_arena";

    private MusicPlay player = null!;
    private float bossAge;

    protected override void OnCreated() => player = Object.Add(new MusicPlay { start = meadow });

    protected override void OnFrame(float delta)
    {
        if (Q5.Field.Instance is not { IsCratedScene: true } field
            || SoundManager.Instance is not { lastMusic: var playing })
            return;
        bossAge = field.HasBoss ? bossAge + delta : 0;
        player.start = Choose(field);
        bool ours = playing == meadow || playing == snow || playing == lilac || playing == morning
            || playing == boss || playing == duel;
        if (!ours) return;
        if (MusicPlay.Current is null)
        {
            // Becomes the current player again.
            player.Enabled = false;
            player.Enabled = true;
        }
        if (MusicPlay.Current == player) player.PlayStart();
    }

    private AssetReference Choose(Q5.Field field)
    {
        if (field.FieldMap is BlackboardNet.Map.Arena or BlackboardNet.Map.Promotion) return duel;
        if (bossAge >= HoldsOut || (bossAge > 0 && field.IsFirstClear)) return boss;
        return field.Scenery!.Name switch
        {
            "snow" or "lake" => snow,
            "lilac" or "valley" or "garden" => lilac,
            // The sun rises.
            "morning" when Scenario.Instance!.Cutscene => morning,
            _ => meadow,
        };
    }
}
