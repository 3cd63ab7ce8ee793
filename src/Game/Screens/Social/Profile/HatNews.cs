using Brix.Server;
using Engine;

namespace Brix;

/// <summary>
/// Tells of a hat that came among other goods, as after the story's end. A promotion shows the one that it gives by
/// itself.
/// </summary>
internal sealed class HatNews : Component
{
    private static readonly string[] path = ["User", "Helmet"];
    private uint known;

    protected override void OnEnabled()
    {
        known = Player.User.UInt("Helmet");
        DataUpdateEvent.Add(Tell, path);
    }

    protected override void OnDisabled() => DataUpdateEvent.Remove(Tell, path);

    private void Tell(object? _)
    {
        uint owned = Player.User.UInt("Helmet"), fresh = owned & ~known;
        known = owned;
        if (fresh == 0 || Q5.Field.Instance is not { FieldMap: BlackboardNet.Map.Stage }) return;
        AlramPopup.Show(
            () => Words.Of("알람/모자"), PromotionInfo.Hat($"{BlackboardNet.MaskToAlphabet(fresh)[0]}"),
            Q5.ProfileDoor.ShowHats);
    }
}
