using Engine;

namespace Brix.UI;

/// <summary>Offers an advert for each of the four buffs, and shows the bonus that the operators have granted.</summary>
public sealed partial class AdsBuffPopup : Component
{
    private const long Running = 1;

    private static readonly Wait second = new Wait.RealSeconds(1);

    private Routine? banner;

    /// <summary>The rows, by <see cref="Buffs.Type"/>.</summary>
    public List<AdsBuff> Buff { get; init; } = [];

    /// <summary>The operators' banner; it holds the labels "타이틀/시간" and "효과".</summary>
    public required SceneObject adminBuff { get; init; }
    public List<string> BuffKeys { get; init; } = [];

    public bool 골드 { get => Buffs.Instance!.골드; set => Buffs.Instance!.골드 = value; }
    public bool 경험치 { get => Buffs.Instance!.경험치; set => Buffs.Instance!.경험치 = value; }
    public bool 공격력 { get => Buffs.Instance!.공격력; set => Buffs.Instance!.공격력 = value; }
    public bool 생명력 { get => Buffs.Instance!.생명력; set => Buffs.Instance!.생명력 = value; }

    private PathWatch Watch => field ??= new(OnChanged);

    /// <summary>The advert of a row was watched; the row is named by its buff.</summary>
    public void SetAdsOpen(SceneObject obj) => Press.Send("SetApplyBuffs", obj.Name, _ =>
    {
        if (EnabledInHierarchy) Buff[(int)Enum.Parse<Buffs.Type>(obj.Name)].SetData();
    });

    public void SetBuff()
    {
        foreach (AdsBuff row in Buff) row.SetData();
    }

    protected override void OnEnabled()
    {
        SetBuff();
        Watch.Add(AdvertBuffs.Changes);
        banner = Run(ShowAdminBuff());
    }

    protected override void OnDisabled()
    {
        Watch.Clear();
        foreach (AdsBuff row in Buff) row.EndCountdown();
        Stop(banner);
    }

    private static string Effect(KeyValuePair<string, object?> bonus) =>
        $"{Words.Find("능력치표시/" + bonus.Key)}<color=#FFFFFF>+{INumerics.ToDouble(bonus.Value, 0):P0}</color>";

    private void OnChanged(object? update) => SetBuff();

    private IEnumerator<Wait?> ShowAdminBuff()
    {
        DictionaryReader granted = Player.User.Dictionary("운영자_버프");
        long end = granted.Long("종료");
        adminBuff.Active = granted.Long("상태") == Running && Web.Timer.Epoch < end;
        if (!adminBuff.Active) yield break;

        Label time = adminBuff.Find("타이틀/시간")!.Get<Label>()!;
        adminBuff.Find("효과")!.Get<Label>()!.Text = string.Join(", ", granted.Dictionary("버프").Select(Effect));
        while (end - Web.Timer.Epoch is > 0 and var left)
        {
            time.Text = RemainText.Countdown(left, days: true);
            yield return second;
        }
        adminBuff.Active = false;
    }
}
