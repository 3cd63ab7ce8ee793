namespace Brix.Q5;

public sealed partial class Inventory
{
    /// <summary>The stats of an item at a level: its curves' values there, and its plain numbers.</summary>
    public readonly struct ItemProperties
    {
        public ItemProperties(DictionaryObject row, int itemID, int lv)
        {
            this.itemID = itemID;
            this.lv = lv;
            properties = [];
            foreach ((string key, object? value) in row)
            {
                if (value is DataCurve curve) properties[key] = curve.Value(lv);
                else if (value is IComparable and not (string or bool)) properties[key] = value;
            }
        }

        public int itemID { get; }
        public int lv { get; }
        public DictionaryObject properties { get; }

        /// <summary>It has more of every stat that the other has.</summary>
        public bool Exceeds(ItemProperties other)
        {
            foreach ((string key, IComparable? value) in other.properties.Numerics)
                if (INumerics.CompareTo(properties.Numeric(key), value) <= 0) return false;
            return true;
        }
    }
}
