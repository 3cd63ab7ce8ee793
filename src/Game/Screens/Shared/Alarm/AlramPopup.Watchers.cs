using Brix.Server;
using Engine;

namespace Brix;

public sealed partial class AlramPopup
{
    public enum Type { 퀘스트, 던전 }

    [Flags]
    public enum Flags { OnStage = 1, Trigger = 2 }

    /// <summary>Waits for rows of a table to open. It watches them up to the first that is open already.</summary>
    public sealed class Alram(Type type, params DataReference[] triggers)
    {
        private readonly List<Conditions> conditions = [];
        private Action<Popup>? onOpen;

        public Flags flags { get; init; }

        /// <summary>Where the banner's button leads.</summary>
        public SceneEvent onAction { get; } = new();

        public void Enable(Action<Popup> onOpen)
        {
            this.onOpen = onOpen;
            foreach (DataReference trigger in triggers)
            {
                Conditions opens = Conditions.Of(Row(trigger).List("조건"));
                if (opens.Result) return;
                opens.AddOnResult(true, _ => OnOpen(trigger));
                conditions.Add(opens);
            }
        }

        public void Disable()
        {
            foreach (Conditions watched in conditions) watched.RemoveOnResult(true);
            conditions.Clear();
            onOpen = null;
        }

        /// <param name="item">The row's path; its last key is its number.</param>
        public void OnOpen(DataReference item)
        {
            int index = Core.Utility.TryParse(item.Name, 0);
            string kind = type == Type.던전 ? "Dungeon" : "Quest";
            onOpen?.Invoke(new(Lead(onAction), News, $"Game/Thumb{kind}{index:00}"));

            string News()
            {
                string name = Row(item).String("이름", "")!;
                return Words.Of($"알람/{type}", type == Type.던전 ? StagePlay.DungeonName(name, index) : name);
            }
        }

        private static DictionaryReader Row(DataReference path) => path.Get<DictionaryObject?>(null);
    }

    /// <summary>Tells of every new level of a building, as "User/영지/왕궁/LV".</summary>
    public sealed class Progress(DataReference data)
    {
        private Action<Popup>? onOpen;
        private int known;

        /// <summary>Where the banner's button leads.</summary>
        public SceneEvent onAction { get; } = new();

        public void Enable(Action<Popup> onOpen)
        {
            this.onOpen = onOpen;
            known = INumerics.ToInt(data.Value, 0);
            DataUpdateEvent.Add(OnUpdate, data.Keys ?? []);
        }

        public void Disable()
        {
            DataUpdateEvent.Remove(OnUpdate, data.Keys ?? []);
            onOpen = null;
        }

        public void OnUpdate(object? value)
        {
            // The level is also announced when a building is first written down, or the server repeats it.
            int before = known;
            int level = known = INumerics.ToInt(value, known);
            if (data.GetKey(1) != "영지" || level <= before) return;
            int tier = BlackboardNet.ArchitectureToGrade(level);
            onOpen?.Invoke(new(Lead(onAction), News, OfTier("이미지")));

            string OfTier(string key) => Tables.Of("Fiefdom").Dictionary(data.GetKey(2)).List(key).String(tier, "")!;

            string News()
            {
                bool beginsTier = BlackboardNet.ArchitectureToDisplayLV(level) == 1;
                string step = beginsTier ? Words.Of("알람/건물등급", tier + 1) : Numbers.Level(level);
                return Words.Of("알람/건물업글", $"{OfTier("이름")} <color=#FFFFFF>{step}</color>");
            }
        }
    }

    private static Action? Lead(SceneEvent onAction) => onAction.HasBound ? onAction.Raise : null;
}
