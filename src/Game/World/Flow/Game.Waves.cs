using Brix.Q5;
using Engine;

namespace Brix;

public sealed partial class Game
{
    private const float Epsilon = .001f;

    private Routine? postponed;

    /// <summary>
    /// What waits for the end of the wave, or for the next physics step. There is never more than one.
    /// </summary>
    private Action? step;

    /// <summary>The least field time between two steps, in seconds.</summary>
    public float battleDelay { get; set; } = 3;
    public bool delayDisable { get; set; }

    /// <summary>The field time of the last step.</summary>
    public long lastBattleTime { get; set; }

    private bool stepPending => step is not null || postponed is { Done: false };

    /// <summary>One step of the battle: arranges what comes when the wave on the field is over.</summary>
    public void Battle()
    {
        CancelSteps();
        int fought = Player.BattleIndex, next = fought + 1;
        long now = StagePlay.Instance!.FieldTime;
        float early = battleDelay - (now - lastBattleTime);
        bool waveHasMonsters = next > 0 && Field.MonstersIn(Field.Waves.List(fought)) > 0;
        // After the time-out the field's clock stands, and the spacing would never be over.
        if (waveHasMonsters && !delayDisable && !timeout && early > 0)
        {
            postponed = Run(BattleAfter(early + Epsilon));
            return;
        }

        lastBattleTime = now;
        bool lastWave = next >= Field.Waves.Count;
        bool finished = defence ? timeout || eradication && lastWave : lastWave;
        step = finished ? onSuccess.Raise : SendBattle;
        if (Field.IsMonterExists && (finished || next > 0)) Field.onMonsterExterminate.AddOnceListener(TakeStep);
        else BehaviourManager.FixedOnceUpdate += TakeStep;
    }

    public void SendBattle()
    {
        if (defence && timeout)
        {
            onSuccess.Raise();
            return;
        }
        object? answer = null;
        Gateway.SendJson("Battle", null, result => answer = result.Return);
        SceneEvent? outcome = answer switch
        {
            0 or 0L => onNextBattle,
            1 or 1L => onSuccess,
            -1 or -1L => onFailed,
            _ => null,
        };
        outcome?.Raise();
    }

    /// <summary>
    /// No further wave comes, and no success is reported, until <see cref="Battle"/> is called again.
    /// </summary>
    public void CancelSteps()
    {
        Stop(postponed);
        postponed = null;
        step = null;
        Field.onMonsterExterminate.Remove(TakeStep);
        BehaviourManager.FixedOnceUpdate -= TakeStep;
    }

    private IEnumerator<Wait?> BattleAfter(float seconds)
    {
        yield return new Wait.Seconds(seconds);
        postponed = null;
        Battle();
    }

    private void TakeStep()
    {
        Action? due = step;
        step = null;
        due?.Invoke();
    }
}
