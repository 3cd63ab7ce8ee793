using Engine;

namespace Brix.UI;

/// <summary>The offers of the day, with the time until the day ends.</summary>
public sealed class LimitedTimeShop : ShopTab
{
    private Routine? countdown;

    public required SceneObject FreeObj { get; init; }
    public required SceneObject ItemObj { get; init; }
    public required Label RemainTxt { get; init; }

    public void RemainTimeUpdate() => RemainTxt.Text = RemainText.Clock(Web.Timer.NextDay - Web.Timer.Epoch);

    public IEnumerator<Wait?> RemainTime()
    {
        while (true)
        {
            long shown = Web.Timer.Epoch;
            RemainTimeUpdate();
            while (Web.Timer.Epoch == shown) yield return null;
        }
    }

    protected override SceneObject TemplateOf(ShopData data) => data.PuchaseType == ShopData.Advert ? FreeObj : ItemObj;

    protected override void OnEnabled()
    {
        base.OnEnabled();
        countdown = Run(RemainTime());
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        Stop(countdown);
    }
}
