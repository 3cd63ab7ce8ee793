using Engine;

namespace Brix;

/// <summary>The title's notices, once more from within the game.</summary>
internal sealed class NoticesDoor() : Door("Notices", DoorKind.Popup)
{
    public override bool Kept => false;

    public override string? Refusal => Q5.NotifiesPopup.HasNotices ? null : Words.Of("화면/메뉴/공지없음");

    public override SceneObject Build() => new NoticesView().Part;
}
