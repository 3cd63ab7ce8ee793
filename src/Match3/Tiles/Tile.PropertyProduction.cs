using System.Globalization;
using MapDesign;

namespace Brix.Match3;

public sealed partial class Tile
{
    /// <summary>
    /// Makes another tile when an object of this one raises an event: for the goals, as ice, or somewhere on the board.
    /// </summary>
    public sealed class PropertyProduction : PropertyData, SpawnTile, IPropertyInitialized
    {
        public enum Flag
        {
            /// <summary>Goes straight to the goals.</summary>
            골타겟,
            /// <summary>Ice maker: its rest state does the work and reads from here.</summary>
            얼음땡,
            /// <summary>Thrown to another cell.</summary>
            원거리,
        }

        /// <summary>The event that triggers the production.</summary>
        public readonly Object.Event eve = Object.Event.Damage;

        public readonly Flag flag;

        /// <summary>Seconds before the flight.</summary>
        public readonly float time;

        /// <summary>Cells a second.</summary>
        public readonly float speed;

        /// <summary>Bounds of the flight in seconds; without a maximum the second is none.</summary>
        public readonly (float Min, float? Max) range;

        public readonly int frame, fieldSpeed;
        public readonly (int Min, int Max) rangeFrame;

        public PropertyProduction(string data)
        {
            string[] parts = (data.Length == 0 ? "12::0,0" : data).Split(':');
            if (parts.Length == 1)
            {
                string[] words = parts[0].Split(',');
                if (words.Length < 2) throw new FormatException($"Match3: the production \"{data}\" names no kind.");
                parts = [words[0], words[1]];
            }
            int keys = parts.Length > 2 ? 1 : 0;
            if (keys == 1) eve = (Object.Event)Try(parts[0]);
            Tiles = ReadTiles(parts[keys]);
            string[] numbers = parts[keys + 1].Split(',');
            flag = (Flag)Read(numbers[0]);
            float Number(int at) => numbers.Length > at ? ReadFloat(numbers[at]) : 0;
            time = Number(1);
            speed = Number(2);
            range = (Number(3), numbers.Length > 4 && numbers[4].Length > 0 ? Number(4) : null);
            frame = Frames(time);
            fieldSpeed = Position.FloatToPosition(speed);
            rangeFrame = (Frames(range.Min), range.Max is { } max ? Frames(max) : int.MaxValue);
        }

        public Tile?[] Tiles { get; set; }

        public bool 영구고정 => flag is Flag.골타겟 or Flag.얼음땡;

        public void OnInitializedObject(Object obj) => obj.AddEvent(e =>
        {
            if (e != eve || flag == Flag.얼음땡) return;
            Blackboard.Previous = obj;
            if (flag == Flag.원거리) ProductFar(obj);
            else ProductGoalTarget(obj);
            Blackboard.Previous = null;
        });

        /// <summary>Comes and goes at once: whoever counts goals sees it pass.</summary>
        public void ProductGoalTarget(Object obj)
        {
            if (((SpawnTile)this).Select is { } tile)
                Field.Instance?.SpawnTile(tile, null, obj.FieldPosition).Release();
        }

        public void ProductFar(Object obj)
        {
            if (Field.Instance is { } board) new Throw(this, board, obj).Start();
        }

        /// <summary>
        /// The cell to throw to: one that will not move soon, else any that can be hit; none leaves the producer's own.
        /// </summary>
        internal Cell? ChooseCell(Field board, Object producer)
        {
            Cell? fallback = null;
            List<int> open = [.. board.CellIndexs];
            while (open.Count > 0)
            {
                Cell cell = Field.Cells[FixedRandom.TakePrivate(open)]!;
                if (cell.FieldIndex == producer.FieldIndex) continue;
                if (cell.TopObject is { } top && !CanGiveWay(top)) continue;
                if (cell.FindCell(Direction8W.Bottom, false, below => !below.ActiveFSM.IsStay) is null) return cell;
                fallback = cell;
            }
            return fallback;
        }

        private static bool CanGiveWay(Object top) =>
            top.TileColor != 0 && top.Fsm.IsStay && top.Fsm.CheckTransition(Fsm.State.Destroy);

        internal int FlightFrames(Vector2Int way)
        {
            int frames = fieldSpeed == 0 ? 0 : ((Position)way).Magnitude * Timer.FrameCount / fieldSpeed;
            return frames < rangeFrame.Min ? rangeFrame.Min : Math.Min(frames, rangeFrame.Max);
        }

        public override string ToString()
        {
            string text = string.Create(CultureInfo.InvariantCulture, $"{(int)eve}:{Keys(Tiles)}:{(int)flag}");
            if (flag == Flag.골타겟) return text;
            text += string.Create(CultureInfo.InvariantCulture, $",{time}");
            return flag == Flag.얼음땡
                ? text
                : text + string.Create(CultureInfo.InvariantCulture, $",{speed},{range.Min},{range.Max}");
        }
    }
}
