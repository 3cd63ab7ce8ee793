using Engine;

namespace Brix.UI;

/// <summary>
/// The button by which every screen offers an advert. It grants nothing itself: the reward is bound to the result
/// <see cref="Advertising.Result.Complete"/>, which a free button gives at once.
/// </summary>
public sealed class WatchAds : Component
{
    private const string BusyKey = "광고시청";

    private bool ready, free, notads;

    public readonly record struct Result(Advertising.Result result, SceneEvent? onEvent);

    /// <summary>What the advert is for; the rule that pays asks for it.</summary>
    public required string ID { get; set; }

    /// <summary>The advert's mark on the button.</summary>
    public Image? icon { get; set; }

    /// <summary>Shown while there is no advert.</summary>
    public SceneObject? notReady { get; set; }

    /// <summary>
    /// Whether the button brings it now. Before a waiting time, or another word, the mark would read as part of that.
    /// </summary>
    public bool IsOffered
    {
        get;
        set
        {
            field = value;
            UpdateIcon();
        }
    } = true;

    public SceneEvent<bool> onReady { get; } = new();
    public SceneEvent<bool> onNotAds { get; } = new();
    public List<Result> results { get; init; } = [];

    /// <summary>Set by the screen; for who has removed the adverts it always holds.</summary>
    public bool IsFree
    {
        get => free || Options.광고제거;
        set
        {
            if (value == free) return;
            free = value;
            UpdateIcon();
            UpdateReady();
        }
    }

    public bool Ready
    {
        get => ready;
        set
        {
            if (value == ready) return;
            onReady.Raise(ready = value);
            UpdateReady();
        }
    }

    public bool NotAds
    {
        get => notads;
        set
        {
            if (value != notads) onNotAds.Raise(notads = value);
        }
    }

    private static bool ServiceReady => Advertising.Instance is { Ready: true };

    public void Watch()
    {
        if (IsFree)
        {
            Raise(Advertising.Result.Complete);
            Raise(Advertising.Result.Close);
        }
        else if (notads || Advertising.Instance is not { } service) Toast.Refuse(Words.Of("설명/광고부족"));
        else
        {
            LoadingIcon.Show(BusyKey, "");
            WatchLoading.Show();
            Ready = false;
            service.ShowReward(ID, OnResult);
        }
    }

    public void ShowAdRemovalProducts() => KeyAction.Do("상점이동/패키지");

    public void OnResult(Advertising.Result result)
    {
        if (result is Advertising.Result.Complete or Advertising.Result.Error or Advertising.Result.Close)
        {
            WatchLoading.Hide();
            LoadingIcon.Hide(BusyKey);
        }
        // The screen may be gone by now; the advert was watched all the same.
        if (Alive) OnLoaded();
        Raise(result);
    }

    public void OnLoaded()
    {
        Ready = ServiceReady;
        UpdateReady();
    }

    protected override void OnEnabled()
    {
        UpdateIcon();
        onReady.Raise(ready = ServiceReady);
        Advertising.Instance?.onLoaded.Add(OnLoaded);
        DataUpdateEvent.Add(OnMask, "User", "기록", "마스크");
        UpdateReady();
    }

    protected override void OnDisabled()
    {
        Advertising.Instance?.onLoaded.Remove(OnLoaded);
        DataUpdateEvent.Remove(OnMask, "User", "기록", "마스크");
    }

    // The removal of adverts comes by letter, in the middle of the game.
    private void OnMask(object? mask)
    {
        UpdateIcon();
        UpdateReady();
    }

    private void UpdateIcon()
    {
        if (icon is null) return;
        icon.Object.Active = !free && IsOffered;
        // Where there never were any, the mark says something else.
        if (Options.광고제거 && PlatformServices.Adverts is not null)
            icon.Sprite = SpriteAtlasLoader.GetSprite("Icon/Icon_Adremove");
    }

    private void UpdateReady()
    {
        NotAds = !IsFree && !ServiceReady;
        notReady?.Active = notads;
    }

    private void Raise(Advertising.Result result) =>
        results.Where(entry => entry.result == result).FirstOrDefault().onEvent?.Raise();
}
