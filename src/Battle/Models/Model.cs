using System.Numerics;
using Engine;

namespace Brix.IdleGame;

/// <summary>
/// What is seen of a creature or a preview: a figure with named points to hang things on, and named gear slots.
/// </summary>
public sealed class Model : Component
{
    public readonly record struct Socket(string socket, Transform tm);

    public readonly record struct Skin(string name, SkinRenderer renderer);

    /// <summary>The key of the model itself among its sockets.</summary>
    public const string Self = "자신";

    private const string EquipmentTag = "Equipment";

    private Renderer[]? rendrers;

    /// <summary>Raised after every change of a skin, with its name and what it was given.</summary>
    public event Action<string, object?>? onSkinMesh;

    public Puppet Puppet { get; set; } = null!;
    public List<Socket> Sockets { get; } = [];
    public List<Skin> Skins { get; } = [];

    /// <summary>Objects that are shown and hidden together with a part.</summary>
    public Dictionary<string, Transform> SocketEquipments { get; } = [];

    public IReadOnlyList<Renderer> Renderers
    {
        get
        {
            if (rendrers is not null && Array.TrueForAll(rendrers, IsOwn)) return rendrers;
            return rendrers = [.. Object.GetAllBelow<Renderer>()];
        }
    }

    /// <summary>
    /// A new map of all that has a name: the model, its skins, and its sockets, which win over skins.
    /// </summary>
    public Dictionary<string, Transform> KeySockets
    {
        get
        {
            Dictionary<string, Transform> all = new() { [Self] = Transform };
            foreach (Skin skin in Skins) all.Add(skin.name, skin.renderer.Transform);
            foreach (Socket socket in Sockets) all[socket.socket] = socket.tm;
            return all;
        }
    }

    public SkinRenderer? GetSkinRenderer(string name) => Skins.Find(skin => skin.name == name).renderer;

    public Transform? SocketTransform(string socket) => Sockets.Find(known => known.socket == socket).tm;

    public void AttachToSocket(string socket, Transform tm, Vector3 localPosition, Quaternion localRotation)
    {
        if (SocketTransform(socket) is not { } parent) return;
        tm.Object.SetParent(parent.Object, keepWorld: true);
        tm.LocalPosition = localPosition;
        tm.LocalRotation = localRotation;
        rendrers = null;
    }

    public void DeatchToSccket(string socket, Transform tm)
    {
        tm.Object.SetParent(null, keepWorld: true);
        rendrers = null;
    }

    /// <param name="obj">The name of a piece of gear, or a template of which a copy takes the skin's place.</param>
    /// <param name="color">Multiplies the colours of a piece of gear.</param>
    public void SetSkinMesh(string name, object? obj, Color color)
    {
        SkinRenderer skin = GetSkinRenderer(name) ?? throw new ArgumentException(
            $"{this} has no skin \"{name}\", only: {string.Join(", ", Skins.Select(s => s.name))}.", nameof(name));
        foreach (SceneObject earlier in skin.Object.Children.Where(child => child.Tag == EquipmentTag).ToArray())
            earlier.DestroyNow();

        if (obj is string gear)
        {
            skin.Wear(gear, color);
        }
        else if (obj is SceneObject template)
        {
            skin.Empty();
            template.Clone(skin.Object).Tag = EquipmentTag;
            rendrers = null;
        }
        onSkinMesh?.Invoke(name, obj);
    }

    public void Show(string part, bool show)
    {
        GetSkinRenderer(part)?.Shown = show;
        SocketEquipments.GetValueOrDefault(part)?.Object.Active = show;
    }

    public bool IsShow(string part) =>
        GetSkinRenderer(part) is { Shown: true, Worn: not null }
        || SocketEquipments.GetValueOrDefault(part) is { Object.Active: true };

    private bool IsOwn(Renderer renderer)
    {
        for (SceneObject? above = renderer.OrNull()?.Object; above is not null; above = above.Parent)
            if (above == Object) return true;
        return false;
    }
}
