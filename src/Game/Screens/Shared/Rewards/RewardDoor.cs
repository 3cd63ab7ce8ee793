using Engine;

namespace Brix;

/// <summary>The popup that follows every rule of "String/보상창".</summary>
internal sealed class RewardDoor() : Door(nameof(Reward), DoorKind.Popup)
{
    public override bool FollowsLanguage => true;

    public override SceneObject Build() => Widgets.RewardPopup("String/보상창");

    public override void OpenSample()
    {
        DictionaryObject gained = new()
        {
            ["골드"] = 918204000L,
            ["보석"] = 300L,
            ["보물상자"] = 2L,
            ["보물상자_경험치"] = 40L,
            ["인벤토리"] = Json.ToJsonObject("""{"무기": [[0], [2], [0], [0], [1]], "유물": [[1]]}"""),
            ["동료정보"] = Json.ToJsonObject("""{"C": [1, 0, 120]}"""),
        };
        Doors.Get<Reward>(Name).Show(new Reward.Result(Words.Of("보상창/LetterboxOpen"), "", [], gained));
    }
}
