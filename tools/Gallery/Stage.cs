using Brix;
using Brix.Kit;
using Engine;

namespace Gallery;

/// <summary>
/// The scene in which an entry is shown: the night behind it, input, a canvas over the window, and the
/// services that every scene has.
/// </summary>
public static class Stage
{
    public static void Show(IEntry entry, string language = "ko")
    {
        Initialization.instance = new()
        {
            InitializeAssets =
            [
                new Setup { Languages = [new("ko", "한국어"), new("en", "English")], CurrentISO = language },
                new Assets { local = ["Data", "Data/String.bytes", "Data/LocalString.bytes"] },
            ],
        };
        Initialization.Initialize();
        new SceneObject("Pump").Add<BehaviourManager>();
        Scenes.LoadAlone(entry.Name, () =>
        {
            SceneServices.Compose();
            entry.Build(Parts.Surface("Canvas").Under(null));
            // After those of the entry: the first camera is the main one.
            new SceneObject("Night").Add<Camera>(c =>
            {
                c.Background = Look.Color.Night0;
                c.CullingMask = 0;
                c.Order = int.MinValue;
            });
        });
    }
}
