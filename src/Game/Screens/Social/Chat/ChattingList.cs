using System.Numerics;
using Engine;

namespace Brix.Q5;

/// <summary>
/// A scrolling list of chat lines that follows the hub. While it is hidden it holds the changes back; the view stays at
/// the newest line as long as the player hasn't scrolled away from it.
/// </summary>
public sealed class ChattingList : Component
{
    private const int MadeAhead = 25;

    private static readonly Wait untilOlder = new Wait.RealSeconds(1);

    private readonly List<ChattingItem> items = new(50);
    private readonly List<ListObject> reserveAdd = new(Chattings.MaxChat), reserveRemove = new(Chattings.MaxChat);
    private SceneObjectPool itemPool = null!;
    private ScrollView scroll = null!;
    private Routine? scrollBottom;
    private bool started;

    /// <summary>
    /// The kinds of lines that it takes from the hub, by <see cref="Chattings.Bit"/>. See <see cref="Take"/>.
    /// </summary>
    public int filter { get; set; } = ~0;

    public required ChattingItem item { get; init; }

    /// <summary>Stands in the place of a list without lines.</summary>
    public SceneObject? Empty { get; set; }

    public int Count => reserveAdd.Count + items.Count - reserveRemove.Count;

    /// <summary>Takes other kinds of lines from now on, and writes the list anew if that changes anything.</summary>
    public void Take(int kinds)
    {
        if (kinds == filter) return;
        filter = kinds;
        if (!started) return;
        OnRemoveChat();
        reserveAdd.Clear();
        reserveRemove.Clear();
        foreach (ListObject record in Chattings.Instance.Records) OnAddChatting(record);
    }

    public void OnAddChatting(ListObject record)
    {
        if (Takes(record)) AddChat(record);
    }

    /// <summary>The line's row; none while the list is hidden.</summary>
    public ChattingItem? AddChat(ListObject record)
    {
        if (!EnabledInHierarchy)
        {
            reserveAdd.Add(record);
            return null;
        }
        var row = (ChattingItem)itemPool.New();
        row.SetChatting(record);
        items.Add(row);
        ShowEmpty();
        return row;
    }

    /// <summary>Takes that line away; the oldest one, if it has no row for it.</summary>
    public void RemoveChat(ListObject record)
    {
        if (!EnabledInHierarchy)
        {
            int held = reserveAdd.FindIndex(other => ReferenceEquals(other, record));
            if (held >= 0) reserveAdd.RemoveAt(held);
            else reserveRemove.Add(record);
        }
        else if (items.Count > 0)
        {
            int place = Math.Max(0, items.FindIndex(row => ReferenceEquals(row.Record, record)));
            if (place + 1 < items.Count && !scroll.IsAtEnd) CloseGap(items[place], items[place + 1]);
            items[place].Release();
            items.RemoveAt(place);
            ShowEmpty();
        }
    }

    /// <summary>A row that goes above what the player reads doesn't move that.</summary>
    private void CloseGap(ChattingItem gone, ChattingItem next)
    {
        // Several may go at once.
        LayoutPass.Settle(scroll.Object);
        RectTransform content = scroll.Content!;
        Vector2 at = content.AnchoredPosition;
        if (-Top(gone) >= at.Y) return;
        at.Y = MathF.Max(0, at.Y - (Top(gone) - Top(next)));
        content.AnchoredPosition = at;

        static float Top(ChattingItem row) => row.Object.Rect!.LocalPosition.Y + row.Object.Rect.Rect.YMax;
    }

    /// <summary>Releases all rows; what is held back stays.</summary>
    public void OnRemoveChat()
    {
        foreach (ChattingItem row in items) row.Release();
        items.Clear();
        ShowEmpty();
    }

    protected override void OnCreated()
    {
        itemPool = new(item, MadeAhead);
        scroll = Object.Get<ScrollView>()!;
        scroll.Resized.Bind(() =>
        {
            if (scroll.IsAtEnd) scrollBottom ??= Run(ScrollToNewest());
        });
    }

    protected override void OnStarted()
    {
        if (filter != 0)
        {
            foreach (ListObject record in Chattings.Instance.Records) OnAddChatting(record);
            Chattings.Instance.onAddChatting += OnAddChatting;
            Chattings.Instance.onRemoveChatting += OnRemoveChatting;
        }
        started = true;
    }

    protected override void OnEnabled()
    {
        // A line that came as the list was left has yet to be scrolled to.
        if (scrollBottom is not null) scrollBottom = Run(ScrollToNewest());
        foreach (ListObject record in reserveRemove) RemoveChat(record);
        Run(TellAges());
        foreach (ListObject record in reserveAdd) AddChat(record);
        reserveRemove.Clear();
        reserveAdd.Clear();
        ShowEmpty();
    }

    protected override void OnDisabled() => Stop(scrollBottom);

    protected override void OnDestroyed()
    {
        if (filter == 0 || Chattings.Instance is not { } hub) return;
        hub.onAddChatting -= OnAddChatting;
        hub.onRemoveChatting -= OnRemoveChatting;
    }

    /// <summary>The chat may stay open all day.</summary>
    private IEnumerator<Wait?> TellAges()
    {
        while (true)
        {
            foreach (ChattingItem row in items) row.UpdateTime();
            yield return untilOlder;
        }
    }

    private bool Takes(ListObject record) =>
        (filter & Chattings.Bit((Chattings.Type)record.Int((int)Chattings.Element.Type))) != 0;

    /// <summary>What it never took must not cost it another line.</summary>
    private void OnRemoveChatting(ListObject record)
    {
        if (Takes(record)) RemoveChat(record);
    }

    private void ShowEmpty() => Empty.OrNull()?.Active = items.Count == 0;

    private IEnumerator<Wait?> ScrollToNewest()
    {
        do yield return null;
        while (!started);
        yield return Wait.EndOfFrame;
        scrollBottom = null;
        scroll.VerticalPosition = 0;
    }
}
