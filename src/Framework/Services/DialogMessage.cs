namespace Brix;

/// <summary>The buttons of a dialog. <see cref="Cancel"/> shows the no button, whose press then cancels.</summary>
[Flags]
public enum DialogFlag
{
    Close = 1,
    Confirm = 2,
    Cancel = 4,
    Yes = 8,
    No = 16,

    /// <summary>Shows the no button as the way out of the program.</summary>
    Quit = 32,
}

/// <summary>What a dialog asks and what its answers do. An empty title is the usual one.</summary>
public struct DialogMessage(string title, string message, DialogFlag flag)
{
    public DialogFlag flag = flag;
    public string title = title;
    public string message = message;
    public Action? onConfirm;
    public Action? onYes;
    public Action? onNo;
    public Action? onCancel;
    public Action<DialogWindow>? onShow;
    public Action<DialogWindow>? onClose;

    /// <summary>A yes takes something from the player, so Enter says no.</summary>
    public bool costs;

    /// <summary>Whether nobody needs to answer any longer. The dialog then closes by itself.</summary>
    public Func<bool>? isOver;
}
