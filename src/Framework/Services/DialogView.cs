using System.Numerics;
using Brix.Kit;
using Engine;

namespace Brix;

/// <summary>How the dialog of a scene looks, opens and closes.</summary>
internal sealed class DialogView
{
    private const string Texts = "String/화면/버튼/";
    private const float Small = .94f;

    private readonly SceneObject popup, answers, close, no, noText, cancelText, yes, confirm;
    private readonly Image dim;
    private readonly CanvasGroup group;
    private readonly Passage passage;
    private readonly DialogWindow dialog;
    private readonly TextSerialize yesText;
    private Selectable? focusBefore;

    public DialogView()
    {
        no = Parts.Secondary(null, noText = Text("아니요"), cancelText = Text("취소")).Named("No");
        yes = Parts.Primary("").Saying(Texts + "예").Named("Yes").Get(out yesText);
        confirm = Parts.Primary("").Saying(Texts + "확인").Named("Confirm");
        popup = Parts.Dialog("", "", no, yes, confirm).Closable(() => dialog!.OnCancel());
        (answers, close) = (popup.Find("Answers")!, popup.Find("Head/Close")!);
        group = popup.Add<CanvasGroup>();
        Part = Parts.Dim(popup).Named("Dialog").Get(out dim);
        passage = Part.Add<Passage>();
        dialog = Part.Add<DialogWindow>();
        Wire();
    }

    public SceneObject Part { get; }

    private static SceneObject Text(string name) => Parts.Heading("").Saying(Texts + name);

    private void Wire()
    {
        dialog.defaultTitle = DataReference.Parse("String/시스템/알림");
        (dialog.closeButton, dialog.confirmButton, dialog.yesButton, dialog.noButton) = (close, confirm, yes, no);
        Press(confirm, dialog.OnConfirm);
        Press(yes, dialog.OnYes);
        Press(no, dialog.OnNo);
        foreach (SceneObject button in (ReadOnlySpan<SceneObject>)[close, no, confirm]) button.Add<BackKey>();

        popup.Find("Head/Title")!.Get(out Label title);
        popup.Find("Column/Message")!.Get(out Label message);
        dialog.onTitle.Bind(text => title.Text = text);
        dialog.onMessage.Bind(text =>
        {
            message.Text = text;
            // A countdown of the request before may have left its own text.
            if (yesText.EnabledInHierarchy) yesText.Serialize();
        });
        dialog.onOpen.Bind(Open);
        dialog.onClose.Bind(Close);
    }

    private static void Press(SceneObject button, Action press) => button.Get<Button>()!.Clicked.Bind(press);

    private void Open()
    {
        noText.Active = !(cancelText.Active = dialog.Flag.HasFlag(DialogFlag.Cancel));
        answers.Active = no.Active || yes.Active || confirm.Active;
        // Going back presses one button: the mildest.
        SceneObject? mildest = close.Active ? close : no.Active ? no : confirm;
        foreach (SceneObject button in (ReadOnlySpan<SceneObject>)[close, no, confirm]) button.Get<BackKey>()!.Enabled = button == mildest;

        group.Interactable = true;
        TakeFocus();
        float dimmed = dim.Shade.A;
        passage.Play(Look.Motion.PopupIn, Easing.Back, share =>
        {
            popup.Transform.LocalScale = new(Small + (1 - Small) * share);
            group.Alpha = MathF.Min(share, 1);
            dim.Shade = Color.White.WithAlpha(MathF.Max(dimmed, group.Alpha));
        });
    }

    private void Close()
    {
        group.Interactable = false;
        bool stays = dialog.HasNext;
        passage.Play(Look.Motion.PopupOut, Easing.In, share =>
        {
            popup.Transform.LocalScale = new(1 - (1 - Small) * share);
            group.Alpha = 1 - share;
            if (!stays) dim.Shade = Color.White.WithAlpha(1 - share);
        }, Finish);
    }

    private void Finish()
    {
        dialog.OnFinish();
        if (Part.Active) return;
        dim.Shade = Color.Clear;
        if (EventSystem.Current is { } events) events.Focus = focusBefore.OrNull();
        focusBefore = null;
    }

    /// <summary>The keyboard must not go on pressing what lies below.</summary>
    private void TakeFocus()
    {
        if (EventSystem.Current is not { } events) return;
        focusBefore ??= events.Focus;
        events.Focus = (yes.Active ? yes : confirm.Active ? confirm : close).Get<Button>();
    }
}
