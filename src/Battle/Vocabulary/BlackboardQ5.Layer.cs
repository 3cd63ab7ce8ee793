using Brix.IdleGame;
using Engine;

namespace Brix;

public static partial class BlackboardQ5
{
    /// <summary>The layers of the two sides and of what is drawn apart from them.</summary>
    public static class Layer
    {
        public static readonly IReadOnlyList<string> Names = ["Background"];

        public static readonly TeamLayer Player = new(Team.A);
        public static readonly TeamLayer Monster = new(Team.Outside);

        public static readonly int Background = Layers.Get("Background");
        public static readonly int Hide = Layers.Get("Hide");
        public static readonly int Field = Layers.Get("Field");
        public static readonly int Reward = Layers.Get("Reward");
        public static readonly int Cutscene = Layers.Get("Cutscene");
        public static readonly int Bossscene = Layers.Get("Bossscene");

        /// <summary>What the camera of a running battle sees.</summary>
        public static readonly int AllMask =
            1 << Reward | Player.layerMask | Monster.layerMask | 1 << Background | 1 << Field;
    }
}
