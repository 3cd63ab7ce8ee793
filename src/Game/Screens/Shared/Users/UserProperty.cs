using Brix.IdleGame;
using Engine;

namespace Brix.Q5;

/// <summary>One of the hero's stats, which its object is named after, with its value as it is in the fight.</summary>
public sealed class UserProperty : Component
{
    private string property = "", sigh = "";
    private double initNumber;
    private Interactor? heard;
    private string[]? announced;

    public required Label display { get; init; }
    public required Label number { get; init; }

    private InteractionEvent Change => new(property, Interaction.Trigger.변화, UpdatedNumber);

    /// <summary>Shows the stat, and listens for its changes.</summary>
    public void Serialize()
    {
        StopListening();
        if (Player.Creature.OrNull() is not { } hero) return;
        (heard = hero.Interactor).AddEvent(Change);
        // Blows and heals are told by the interactor; what levels and gear change is announced like data.
        announced = Player.Controller?.Properties.ToKeyArray(property);
        if (announced is not null) DataUpdateEvent.Add(OnAnnounced, announced);
        UpdatedNumber();
    }

    /// <summary>A fraction reads as what it has grown beyond its base.</summary>
    public void UpdatedNumber()
    {
        if (Player.Creature.OrNull()?.Properties is not { } stats) return;
        number.Text = stats.Numeric(property, null) switch
        {
            float share => sigh + MiniMath.ToPercentString(share - (float)initNumber, 3),
            double share => sigh + MiniMath.ToPercentString(share - initNumber, 3),
            var amount => Numbers.Short(amount ?? 0L),
        };
    }

    protected override void OnStarted()
    {
        property = Object.Name;
        display.Text = Words.Find("능력치표시/" + property) ?? "";
        sigh = Words.Find("능력치부호/" + property) ?? "";
        if (Player.Table.ConvertValue<DataCurve>(property, null) is { Type: INumerics.Type.Double } curve)
            initNumber = curve.Double(0);
        Serialize();
    }

    protected override void OnEnabled()
    {
        if (property.Length > 0) Serialize();
    }

    protected override void OnDisabled() => StopListening();

    private void OnAnnounced(object? value) => UpdatedNumber();

    private void StopListening()
    {
        heard?.RemoveEvent(Change);
        if (announced is not null) DataUpdateEvent.Remove(OnAnnounced, announced);
        heard = null;
        announced = null;
    }
}
