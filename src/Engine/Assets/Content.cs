namespace Engine;

/// <summary>The program's content by key. Keys are the paths below the content folder, without extension.</summary>
public static class Content
{
    private static Catalogue? catalogue;

    /// <summary>Opened at first use from the folder "content" beside the program, unless set before.</summary>
    public static Catalogue Catalogue
    {
        get => catalogue ??= Catalogue.Open(Path.Combine(AppContext.BaseDirectory, "content"));
        set => catalogue = value;
    }

    /// <summary>A picture, as "look/ui/popup". One that is missing is logged once and shown as a stand-in.</summary>
    public static Sprite Sprite(string key) => Catalogue.Sprite(key);

    internal static void BeginFrame() => catalogue?.Atlas.BeginFrame();

    /// <summary>Forgets all pictures, for their textures are lost with the device that held them.</summary>
    internal static void ForgetPictures()
    {
        catalogue?.ForgetPictures();
        FieldLibrary.Reset();
        EffectLibrary.Reset();
    }

    internal static void Reset() => catalogue = null;
}
