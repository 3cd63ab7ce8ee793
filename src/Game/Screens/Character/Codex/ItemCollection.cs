/*
 * Shows one collection as a row and sends the press that raises it. SetData with a group and a key
 * comes first: it fixes which table entry is read and makes a cell for each member. The SetData
 * without arguments can then run as often as needed, and writes everything anew from the player's
 * data. SubCollections calls it when that data changes, and the row calls it itself when it comes
 * into sight again.
 */
using Brix.Core;
using Brix.Kit;
using Brix.Server;
using Engine;

namespace Brix;

/// <summary>
/// One collection: its level and bonus, and its members' levels against the one that all must reach next.
/// </summary>
public sealed class ItemCollection : Component
{
    /// <summary>
    /// Empty until a key is set, which OnEnabled takes as the sign that there is nothing to draw
    /// yet.
    /// </summary>
    private ItemFixed[] items = [];

    public required Label TitleText { get; init; }
    public required Label BuffText { get; init; }

    /// <summary>What the next press adds to the bonus.</summary>
    public required Label GainText { get; init; }
    public required Button Btn { get; init; }

    /// <summary>Takes the button's place at the highest level.</summary>
    public required SceneObject MaxObj { get; init; }

    /// <summary>The first member's cell, and the blueprint of the others.</summary>
    public required ItemFixed itemObj { get; init; }

    /// <summary>Where the bonus's text stands; a key "{Name}" is the stat.</summary>
    public DataReference BuffFormat { get; set; }
    public DataReference UnacquiredFormat { get; set; }

    /// <summary>A press has raised the collection.</summary>
    public SceneEvent onRaised { get; } = new();

    public string CollectionKey { get; private set; } = "";
    public BlackboardNet.Collection CollectionGroup { get; private set; }

    private DictionaryReader Entry => Tables.Of("Collections").Dictionary(CollectionKey);

    public void SetData(int group, string key)
    {
        CollectionGroup = (BlackboardNet.Collection)group;
        CollectionKey = key;
        // Cell i belongs to member i of the list, and the redraw relies on the two having the same
        // length and order.
        items = itemObj.InstantiateSceneObjects(Entry.List("목록").Count);
        SetData();
    }

    public void SetData()
    {
        // The bonus column holds the stat's name at 0 and the list of its values by level at 1.
        ListReader buff = Entry.List("버프"), bonuses = buff.List(1), members = Entry.List("목록");
        int level = (int)CollectionRules.Level(Player.User, CollectionKey);
        // With 5 bonuses, level 4 aims at 5, while level 5 has no target and counts as the
        // highest.
        int? target = level < bonuses.Count ? level + 1 : null;
        TitleText.Text = $"{Entry.String("이름", "")} <color=#FFFFFF>Lv.{level}</color>";
        // Level 1 has its bonus at index 0, so level 3 reads index 2. Level 0 has none and must
        // not read index -1.
        double bonus = level > 0 ? bonuses.Double(level - 1) : 0;
        BuffText.Text = Words.Fill(FormatOf(buff.String(0, "")!), bonus);
        if (target is not null)
        {
            // The gain is the bonus at the level Next gives, less the present one. With bonuses of
            // .01, .02 and .04, going from level 1 to 3 adds .03, and 3 being the last level
            // chooses the other wording.
            int next = (int)CollectionRules.Next(Player.User, CollectionKey, Entry);
            GainText.Text = Words.Of(
                next < bonuses.Count ? "성장/다음" : "성장/마지막", $"+{bonuses.Double(next - 1) - bonus:P1}");
        }
        MaxObj.Active = target is null;
        GainText.Object.Active = Btn.Object.Active = target is not null;

        for (int i = 0; i < members.Count; i++)
        {
            // A hero's cell is hidden rather than left out, so the indexes of cells and members
            // still match.
            items[i].Object.Active = !CollectionRules.IsHero(Player.User, (int)CollectionGroup, members.String(i, ""));
            int reached = (int)CollectionRules.MemberLevel(Player.User, CollectionGroup, members, i);
            Show(items[i], Picture(members, i), reached, target);
        }
        Btn.Interactable = CollectionRules.CanRise(Player.User, CollectionKey, Entry);
    }

    public void OnClick()
    {
        if (Press.Send("SetCollections", CollectionKey)) onRaised.Raise();
    }

    protected override void OnStarted() => Btn.Clicked.Bind(OnClick);

    protected override void OnEnabled()
    {
        // SetAdd switches a clone on before it gives it a key, so this can run with no cells.
        // Later it catches up on changes, since CollectionsPopup skips lists that are out of
        // sight.
        if (items.Length > 0) SetData();
    }

    private string FormatOf(string stat)
    {
        // The value has to be read between Replace and Restore. Restoring brings "{Name}" back for
        // the next stat, and a value that isn't text gives an empty format.
        DataReference path = BuffFormat;
        path.Replace("{Name}", stat);
        string format = path.Value as string ?? "";
        path.Restore();
        return format;
    }

    private string Picture(ListReader members, int index) => CollectionGroup switch
    {
        BlackboardNet.Collection.Skill => members.String(index, "")!,
        BlackboardNet.Collection.Partner => "Icon/Character" + members.String(index, ""),
        _ => BlackboardNet.IDToHex((int)members.UInt(index, 0)),
    };

    /// <param name="target">None at the highest level.</param>
    private void Show(ItemFixed member, string picture, int level, int? target)
    {
        // A level below 0 means the member isn't owned: its cell turns grey and says so. Level 0
        // is owned. Against a target of 5, level 3 stands in red as 3/5, and level 5 stands plain.
        member.SetIconAndFrame(picture);
        ItemCell cell = member.Object.GetBelow<ItemCell>(inactive: true)!;
        (cell.Owned, cell.Frame.Grey) = level >= 0 ? (true, 0) : (false, 1);
        member.SetText(
            level < 0 ? UnacquiredFormat.Value as string ?? ""
            : target is null ? Numbers.Level(level)
            : level < target ? $"Lv.<color=#ff0000>{level}</color>/{target}"
            : $"Lv.{level}/{target}");
    }
}
