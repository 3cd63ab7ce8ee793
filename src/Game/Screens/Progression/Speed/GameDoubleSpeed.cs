using Brix.Server;
using Brix.UI;
using Engine;

namespace Brix.Q5;

/// <summary>
/// Lets the game run faster for the time that an advert has bought, and for good once adverts are removed.
/// </summary>
public sealed class GameDoubleSpeed : Component
{
    private const string Name = "가속";

    private static readonly Wait second = new Wait.RealSeconds(1);

    private Routine? countdown;

    /// <summary>On while the game is sped up.</summary>
    public required Toggle AdsToggle { get; init; }
    public required Label TimeText { get; init; }

    /// <summary>Tells how fast it runs, and for how long one advert makes it so.</summary>
    public required SceneObject Caption { get; init; }
    public required StagePlay Stageplay { get; init; }
    public required WatchAds Ads { get; init; }

    private PathWatch Watch => field ??= new(Follow);

    /// <summary>Call it after the rule, whose new end it reads.</summary>
    public void OnResultAds() => Follow(null);

    /// <summary>The battle's own scale, so that a battle that is stopped stays so.</summary>
    public void SetBuffOnOff(bool on) =>
        IdleGame.Timer.TimeScale = Tables.Of("Buffs").Dictionary(Name).Float(on ? "증가속도" : "일반속도");

    public bool GetBuff() => AdvertBuffs.Left(Name) > 0;

    protected override void OnStarted()
    {
        Watch.Add(AdvertBuffs.Changes);
        Follow(null);
    }

    protected override void OnDestroyed()
    {
        Watch.Clear();
        IdleGame.Timer.TimeScale = 1;
    }

    private void Follow(object? update)
    {
        Stop(countdown);
        Ads.IsFree = Player.HasMask(BlackboardNet.UserMask.광고_제거_가속);
        Ads.IsOffered = !Options.광고제거;
        Stageplay.GameSpeed = Options.광고제거 || GetBuff();
        if (Options.광고제거)
        {
            TimeText.Text = "∞";
            Caption.Saying("String/화면/메뉴/배속_계속", Tables.Of("Buffs").Dictionary(Name).Double("증가속도"));
        }
        else if (GetBuff()) countdown = Run(CountDown());
    }

    private IEnumerator<Wait?> CountDown()
    {
        while (AdvertBuffs.Left(Name) is > 0 and var left)
        {
            TimeText.Text = left < 60 ? $"0:{left:00}" : left.ToTimeString("");
            yield return second;
        }
        Stageplay.GameSpeed = false;
    }
}
