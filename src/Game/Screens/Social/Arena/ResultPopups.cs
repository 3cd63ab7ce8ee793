using Engine;

namespace Brix;

/// <summary>The arena's results open by themselves, and so wait for their turn.</summary>
internal static class ResultPopups
{
    /// <summary>
    /// Spawns a closed popup, to be filled at once while its data still hold. It ends when it closes.
    /// </summary>
    public static T Arriving<T>(this AddressableSpawn spawn, int entry) where T : Component
    {
        SceneObject popup = spawn.SpawnObject(entry);
        popup.Get<PopupWindow>()!.onHidden.Add(popup.Destroy);
        Arrivals.Add(Open, () => popup is { Alive: true, Active: true });
        return popup.Get<T>()!;

        void Open()
        {
            popup.ToFront();
            popup.Active = true;
        }
    }
}
