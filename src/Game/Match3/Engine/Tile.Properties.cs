namespace Brix.Match3;

// Typed properties: behaviour beyond the flags, described by short texts that are read once.
public sealed partial class Tile
{
    /// <summary>A property as described: its kind and its text.</summary>
    public readonly record struct Property(Property.Name name, string data)
    {
        public enum Name { Size, Transform, Counter, Explosion, DestroyTime, SpritesPlacement, Production, ColorGroup, Solid, Projectile }
    }

    /// <summary>What a property's text says.</summary>
    public abstract class PropertyData;

    /// <summary>A property that names tiles to come.</summary>
    public interface SpawnTile
    {
        Tile?[] Tiles { get; set; }

        /// <summary>The only tile, or one drawn from the board's stream.</summary>
        Tile? Select { get; }
    }

    /// <summary>A property that follows every object of its tile.</summary>
    public interface IPropertyInitialized
    {
        void OnInitializedObject(Object obj);
    }

    private readonly Dictionary<Property.Name, PropertyData> propertyDictionary = [];

    /// <summary>Runs for every new object of this tile.</summary>
    public event Action<Object>? onInitializedObject;

    internal void InitializedObject(Object obj) => onInitializedObject?.Invoke(obj);

    public bool HasPropertyData(Property.Name name) => propertyDictionary.ContainsKey(name);
    public PropertyData? GetPropertyData(Property.Name name) => propertyDictionary.GetValueOrDefault(name);

    /// <summary>The typed value of a kind that the tile has.</summary>
    public T GetProperty<T>(Property.Name name) where T : PropertyData => (T)propertyDictionary[name];

    private void InitializePropertyData()
    {
        foreach (Property property in properties)
        {
            PropertyData data = ParseProperty(property);
            propertyDictionary.TryAdd(property.name, data);
            if (data is IPropertyInitialized hook) onInitializedObject += hook.OnInitializedObject;
        }
    }

    private PropertyData ParseProperty(Property property) => throw new NotSupportedException($"Not Support {(int)property.name}");
}
