using Engine;

namespace Brix;

public sealed partial class Doors
{
    /// <summary>A door, and what stands behind it now.</summary>
    private sealed class Room(Door door)
    {
        public Door Door => door;
        public Room? Host { get; set; }
        public SceneObject? Screen { get; set; }

        /// <summary>Opens and closes the screen; a page has none.</summary>
        public PopupWindow? Window { get; set; }

        /// <summary>The screen has been open since it was built.</summary>
        public bool WasSeen { get; set; }

        /// <summary>Which of its pages was shown last.</summary>
        public Room? Page { get; set; }

        public Room Outermost => Host?.Outermost ?? this;
        public string? Refusal => Host?.Refusal ?? door.Refusal;
        public bool IsOpen => Screen is not null && (Host is null ? Window!.Popup : Host.IsOpen && Host.Page == this);
    }
}
