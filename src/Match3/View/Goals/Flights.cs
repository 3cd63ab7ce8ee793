using System.Numerics;
using Engine;

namespace Brix.Match3;

/// <summary>
/// Draws what flies from the board to its goals. It covers the <see cref="BoardPicture"/>, which the flights leave.
/// </summary>
public sealed class Flights : Graphic
{
    /// <summary>One thing in the air, at the place and in the size of its object, while it is enabled.</summary>
    public sealed class Flight : Component
    {
        public Tile? Tile { get; set; }

        protected override void OnEnabled() => flying.Add(this);

        protected override void OnDisabled() => flying.Remove(this);
    }

    private static readonly List<Flight> flying = [];

    /// <summary>What flies for a tile.</summary>
    public Dictionary<Tile, Sprite> Pictures { get; } = [];

    /// <summary>The side of a flight at its own size.</summary>
    public float Side { get; set; } = 72;

    public override void Draw(DrawList list)
    {
        if (BoardPicture.Instance is not { } picture) return;
        foreach (Flight flight in flying)
        {
            if (flight.Tile is null || !Pictures.TryGetValue(flight.Tile, out Sprite? sprite)) continue;
            Vector2 size =
                sprite.Size * (Side * flight.Transform.LocalScale.X / MathF.Max(sprite.Size.X, sprite.Size.Y));
            list.Sprite(sprite, new Rect(picture.ToElement(flight.Transform.Position) - size / 2, size), Shown);
        }
    }
}
