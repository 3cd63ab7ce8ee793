using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;

namespace Brix;

/// <summary>Tells of a new version. The player may take it, or go on without hearing of it again today.</summary>
internal sealed class UpdateView
{
    public UpdateView()
    {
        SceneObject popup = Dialog("", "",
            Secondary("", () => Window!.Close()).Saying("String/화면/버튼/아니요"),
            Primary("", Take).Saying("String/화면/버튼/예"))
        .Saying("String/시스템/알림").Named("Update");
        popup.Find("Column/Message")!.Saying("String/시스템/업데이트권유");
        popup.Holding(NoticesView.Today(out _));
        Part = popup.Popping().Get(out PopupWindow window);
        Window = window;
    }

    public SceneObject Part { get; }
    public PopupWindow Window { get; }

    private void Take()
    {
        Link.OpenPage(Initialization.instance?.AppStore.marketUrl ?? "");
        Window.Close();
    }
}
