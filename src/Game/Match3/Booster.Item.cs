using Engine;

namespace Brix.Match3;

public sealed partial class Booster
{
    /// <summary>
    /// One kind of item with its toggle and its count. Those in use are hidden until the rules have taken them.
    /// </summary>
    public sealed class Item
    {
        public required Label text { get; init; }
        public required Toggle toogle { get; init; }

        /// <summary>The tile that it puts on the board.</summary>
        public required string tramsmuteTile { get; init; }

        /// <summary>How many the player owns.</summary>
        public DataReference count { get; init; }

        /// <summary>A second number behind a slash, unless it is 0.</summary>
        public DataReference charge { get; init; }

        /// <summary>Raised with <see cref="Count"/> whenever that is shown anew.</summary>
        public SceneEvent<long> onCount { get; } = new();

        public int use { get; private set; }

        public long Count => INumerics.ToLong(count.Value, 0) - use;

        public void Initialize()
        {
            UpdateCount(null);
            DataUpdateEvent.Add(UpdateCount, count.Keys!);
        }

        public void Dispose() => DataUpdateEvent.Remove(UpdateCount, count.Keys!);

        public void Use() => Show(use + 1);

        public void GiveBack() => Show(Math.Max(use - 1, 0));

        public void UpdateCount(object? value) => Show(0);

        public void UpdateText()
        {
            long most = INumerics.ToLong(charge.Value, 0);
            text.Text = most != 0 ? Words.Fill("{0}/{1}", Count, most) : Count != 0 ? Words.Fill("{0}", Count) : "";
        }

        public void UpdateToggle()
        {
            toogle.Interactable = Count > 0;
            if (Count <= 0) toogle.IsOn = false;
        }

        private void Show(int used)
        {
            use = used;
            UpdateText();
            UpdateToggle();
            onCount.Raise(Count);
        }
    }
}
