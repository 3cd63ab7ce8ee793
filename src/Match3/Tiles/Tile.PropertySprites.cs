namespace Brix.Match3;

public sealed partial class Tile
{
    /// <summary>
    /// Several pictures for one tile, dealt out in turn. An object that comes out of another keeps its number.
    /// </summary>
    public sealed class PropertySprites(string data) : PropertyData
    {
        // The numbers of all objects of the present board, whatever their tile.
        private static readonly Dictionary<int, int> instanceIdToIndex = [];
        private static int tableOf;

        private int index = -1, indexOf;

        /// <summary>The pictures by name.</summary>
        public readonly string[] sprites = data.Split(',');

        public string Placement(Object obj) => sprites[Current(obj) % sprites.Length];

        /// <summary>The number of an object, by which its picture is chosen.</summary>
        public int Current(Object obj)
        {
            if (tableOf != Field.Gone)
            {
                instanceIdToIndex.Clear();
                tableOf = Field.Gone;
            }
            if (indexOf != Field.Gone)
            {
                index = -1;
                indexOf = Field.Gone;
            }
            if (instanceIdToIndex.TryGetValue(obj.InstanceID, out int known)) return known;
            if (Blackboard.Previous is not { } previous
                || !instanceIdToIndex.TryGetValue(previous.InstanceID, out int number))
                number = ++index;
            return instanceIdToIndex[obj.InstanceID] = number;
        }

        public override string ToString() => string.Join(',', sprites);
    }
}
