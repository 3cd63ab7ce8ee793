using Brix.IdleGame;
using Brix.Server;
using Engine;

namespace Brix.UI;

/// <summary>Shows a hero in his equipment, or a partner, as a figure inside a screen.</summary>
public sealed class ModelBehaviour : Component
{
    private const int RowNickname = 2, RowEquipment = 3, RowHero = 4;

    private ModelLoad? load;
    private string costume = "", helmet = "";
    private bool started;

    /// <summary>Whom it shows by itself, the first that is set; and whether the screen releases it.</summary>
    [Flags]
    public enum Flags { LoadPlayer = 1, LoadPartnerA = 2, LoadPartnerB = 4, ManualRelease = 16 }

    public Flags flags { get; set; }
    public SceneEvent<string> onNickname { get; } = new();

    /// <summary>Added listeners hear one figure.</summary>
    public SceneEvent<Model> onSpawned { get; } = new();
    public SceneEvent onReleased { get; } = new();
    public SceneEvent<bool> onShow { get; } = new();

    public Model? Model { get => field.OrNull(); private set; }

    public bool ShowModel
    {
        get => Model is { Object.Active: true };
        set
        {
            if (Model is not { } model || value == ShowModel) return;
            model.Object.Active = value;
            onShow.Raise(value);
        }
    }

    public string Costume
    {
        get => costume;
        set
        {
            if (value != costume && load is not null && Model is { } model) Player.WearCostume(model, costume = value);
        }
    }

    public string Helmet
    {
        get => helmet;
        set
        {
            if (value != helmet && load is not null && Model is { } model) Player.WearHelmet(model, helmet = value);
        }
    }

    /// <param name="equipments">A list like the user document's "장착".</param>
    /// <param name="character">His "CreatureID", where it is known.</param>
    public void SetCharacter(ListReader equipments, Action<Model>? onSpawned = null, string? character = null)
    {
        Prepare(onSpawned);
        costume = equipments.String((int)EquipIndex.코스튬, "")!;
        helmet = equipments.String((int)EquipIndex.투구, "A")!;
        load = Player.LoadModelAsync(Object, equipments, OnSpawned, character);
    }

    /// <param name="lv">The total level, which says how far the partner has awakened.</param>
    public void SetPartner(string id, int lv, Action<Model>? onSpawned = null)
    {
        Prepare(onSpawned);
        load = Q5.Partner.LoadModelAsync(id, lv, Object, OnSpawned) is { Valid: true } begun ? begun : null;
    }

    /// <param name="info">A row of a ranking.</param>
    public void SetRangking(ListReader info, Action<Model>? onSpawned = null)
    {
        onNickname.Raise(info.String(RowNickname, "")!);
        SetCharacter(info.List(RowEquipment), onSpawned, info.String(RowHero, null));
    }

    public void Release()
    {
        if (load is not { } held) return;
        load = null;
        Model = null;
        if (held.Valid) held.Release();
        onReleased.Raise();
    }

    /// <param name="index">One of <see cref="Clips"/>; after one that ends, the figure idles again.</param>
    public void PlayAnimation(int index) => Model?.Puppet.Play(index, then: "idle");

    protected override void OnStarted()
    {
        started = true;
        OnEnabled();
    }

    protected override void OnEnabled()
    {
        if (!started) return;
        // He may change his clothes beside it.
        if (flags.HasFlag(Flags.LoadPlayer)) DataUpdateEvent.Add(ShowPlayer, "User", "장착");
        if (Model is not null) return;
        if (flags.HasFlag(Flags.LoadPlayer)) ShowPlayer(null);
        else if (flags.HasFlag(Flags.LoadPartnerA)) ShowFollower(0);
        else if (flags.HasFlag(Flags.LoadPartnerB)) ShowFollower(1);
    }

    protected override void OnDisabled()
    {
        DataUpdateEvent.Remove(ShowPlayer, "User", "장착");
        Model = null;
        onSpawned.ClearAdded();
        if (!flags.HasFlag(Flags.ManualRelease)) Release();
    }

    private void ShowPlayer(object? update) => SetCharacter(Player.User.List("장착"));

    private void ShowFollower(int slot)
    {
        if (Player.User.List("동료선택").String(slot, "") is { Length: > 0 } id)
            SetPartner(id, Player.User.Dictionary("동료정보").List(id).Int(0));
    }

    private void Prepare(Action<Model>? listener)
    {
        Release();
        if (listener is not null) onSpawned.Add(listener);
    }

    private void OnSpawned(Model? model)
    {
        if (model is null) return;
        Model = model;
        onSpawned.Raise(model);
        onSpawned.ClearAdded();
    }
}
