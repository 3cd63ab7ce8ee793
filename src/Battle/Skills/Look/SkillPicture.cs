using Engine;

namespace Brix.IdleGame;

/// <summary>One picture of a skill: which effect, how large, and how it is placed on whatever carries it.</summary>
public sealed record SkillPicture(string Effect)
{
    public enum Where
    {
        /// <summary>At the height of its carrier, over all figures.</summary>
        Air,
        /// <summary>At the height of its carrier, between the figures.</summary>
        Among,
        /// <summary>On the ground, under all figures.</summary>
        Ground,
        /// <summary>On the ground, just in front of whoever stands there.</summary>
        Standing,
        Behind,
    }

    /// <summary>1 is as large as it was drawn beside the figures.</summary>
    public float Size { get; init; } = 1;

    /// <summary>For what shows an area: half its width in field units. It holds over the size.</summary>
    public float Radius { get; init; }
    public Color Color { get; init; } = Color.White;
    public Where Place { get; init; }
    public float Up { get; init; }
    public float Forward { get; init; }

    /// <summary>It points where its carrier does.</summary>
    public bool Aimed { get; init; }

    /// <summary>Degrees by which it must be turned to point to the right.</summary>
    public float Turn { get; init; }

    /// <summary>It is mirrored when its carrier points to the left.</summary>
    public bool Mirrored { get; init; }

    /// <summary>The ground trembles a little with it.</summary>
    public bool Felt { get; init; }

    public EffectData Data => EffectLibrary.Find(Effect);

    /// <summary>
    /// The address of its pooled template. One that doesn't repeat releases itself when it has been shown.
    /// </summary>
    public AssetReference Asset
    {
        get
        {
            string pose = $"{Place} {Up} {Forward} {Aimed} {Turn} {Mirrored}",
                address = $"Skills/{Size} {Radius} {Color.Packed} {pose} {Felt}/{Effect}";
            if (!Loadables.Has(address)) Loadables.AddTemplate(address, Build);
            return address;
        }
    }

    public static SkillPicture Read(DictionaryObject record)
    {
        string effect = record.String("effect", "")!;
        return new(effect)
        {
            Size = record.Float("size", 1),
            Radius = record.Float("radius"),
            Color = Color.FromHex(record.String("color", "#FFFFFF")!),
            Place = record.Choice("place", EffectLibrary.Find(effect).Flat ? Where.Ground : Where.Air),
            Up = record.Float("up"),
            Forward = record.Float("forward"),
            Aimed = record.Bool("aimed"),
            Turn = record.Float("turn"),
            Mirrored = record.Bool("mirrored"),
            Felt = record.Bool("felt"),
        };
    }

    /// <summary>Hangs the picture on a carrier. It starts anew with each life of the pooled object.</summary>
    public PicturePose AddTo(SceneObject carrier, BrixObject life)
    {
        var shown = new SceneObject(Effect, carrier);
        EffectRenderer renderer = shown.Add<EffectRenderer>(r =>
        {
            r.Effect = Effect;
            r.Color = Color;
            r.Scale = Radius > 0
                ? Radius * 2 * PictureSpace.PixelsPerUnit / Data.Size.X
                : Size * Q5.Manager.Instance.FigureScale;
            r.SortingOrder = Place switch { Where.Air => 1, Where.Ground => -1, _ => 0 };
        });
        PicturePose pose = shown.Add(new PicturePose { Picture = this, Renderer = renderer });
        life.onInitialized.Bind(renderer.Play);
        if (Felt) life.onInitialized.Bind(() => Tremor.Feel(Tremor.Strength.Slight));
        return pose;
    }

    private void Build(SceneObject root)
    {
        BrixObject life = root.Add<BrixObject>();
        AddTo(root, life).Renderer.Ended.Bind(life.Release);
    }
}
