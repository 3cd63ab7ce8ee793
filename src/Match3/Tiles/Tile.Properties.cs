namespace Brix.Match3;

// Typed properties: behaviour beyond the flags, described by short texts that are read once.
public sealed partial class Tile
{
    /// <summary>A property as described: its kind and its text.</summary>
    public readonly record struct Property(Property.Name name, string data)
    {
        public enum Name
        {
            Size, Transform, Counter, Explosion, DestroyTime,
            SpritesPlacement, Production, ColorGroup, Solid, Projectile,
        }
    }

    /// <summary>A property that names tiles to come.</summary>
    public interface SpawnTile
    {
        Tile?[] Tiles { get; set; }

        /// <summary>The only tile, or one drawn from the board's stream.</summary>
        Tile? Select => Tiles.Length == 1 ? Tiles[0] : Tiles[FixedRandom.Private(0, Tiles.Length)];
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

    /// <summary>Of several properties of a kind the first is kept, but each follows the objects.</summary>
    private void InitializePropertyData()
    {
        foreach (Property property in properties)
        {
            PropertyData data = ReadProperty(property);
            propertyDictionary.TryAdd(property.name, data);
            if (data is PropertyDestroyTime destroy) DestroyFrame = destroy.Frame;
            if (data is IPropertyInitialized hook) onInitializedObject += hook.OnInitializedObject;
        }
    }

    private static PropertyData ReadProperty(Property property) => property.name switch
    {
        Property.Name.Size => new PropertySize(property.data),
        Property.Name.Transform => new PropertyTile(property.data),
        Property.Name.Counter => new PropertyCounter(property.data),
        Property.Name.Explosion => new PropertyExplosion(property.data),
        Property.Name.DestroyTime => new PropertyDestroyTime(property.data),
        Property.Name.SpritesPlacement => new PropertySprites(property.data),
        Property.Name.Production => new PropertyProduction(property.data),
        Property.Name.ColorGroup => new PropertyColors(property.data),
        Property.Name.Solid => new PropertySolid(property.data),
        Property.Name.Projectile => new PropertyProjectile(property.data),
        _ => throw new NotSupportedException($"Not Support {(int)property.name}"),
    };
}
