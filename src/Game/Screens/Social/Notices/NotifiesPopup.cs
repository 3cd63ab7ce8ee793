using System.Globalization;
using Engine;

namespace Brix.Q5;

/// <summary>
/// Pages through the server's notices: a picture each, which may lead to a page. The player can hide them for the day.
/// </summary>
public sealed class NotifiesPopup : Component
{
    private string[] Images = [], Links = [];
    private DictionaryObject?[] words = [];
    private Routine? download;

    public required RawImage Img { get; init; }
    public required Label CountTxt { get; init; }
    public required Toggle toogleInteractable { get; init; }

    /// <summary>
    /// Raised with the headline and the line of the notice shown, in the player's language; empty where it has none.
    /// </summary>
    public SceneEvent<(string Headline, string Line)> onWords { get; } = new();

    /// <summary>Shown outside of the game only.</summary>
    public SceneObject? EnableObj { get; set; }

    public int SelectId { get; private set; }
    public int MaxCount => Images.Length;

    /// <summary>Whether the notice shown leads to a page.</summary>
    public bool HasLink => SelectId < MaxCount && Links[SelectId].Length > 0;

    /// <summary>Whether there is anything to tell.</summary>
    public static bool HasNotices => Data.Root.List("Notifies", true).Count > 0;

    public void OnClickBtn()
    {
        if (HasLink) Link.OpenPage(Links[SelectId]);
    }

    public void OnLeftBtn() => Turn(-1);

    public void OnRightBtn() => Turn(1);

    public void OnView()
    {
        if (MaxCount == 0) return;
        Stop(download);
        download = Run(Download(Images[SelectId]));
        CountTxt.Text = string.Create(CultureInfo.InvariantCulture, $"{SelectId + 1}/{MaxCount}");
        ListReader said = words[SelectId]?.List(SetupBehaviour.CurrentLanguage, false);
        onWords.Raise((said.String(0, "")!, said.String(1, "")!));
    }

    protected override void OnCreated() => Show(null);

    protected override void OnStarted()
    {
        if (EnableObj is not null) EnableObj.Active = Engine.Scenes.Active.Name != "Game";
        DictionaryObject[] notices = [.. Data.Root.List("Notifies", true).OfType<DictionaryObject>()];
        Images = [.. notices.Select(notice => notice.String("Image", "")!)];
        Links = [.. notices.Select(notice => notice.String("Link", "")!)];
        words = [.. notices.Select(notice => notice.Dictionary("Words", false))];
        toogleInteractable.SetQuietly(Options.NotifiesHide > 0);
        OnView();
    }

    protected override void OnDisabled()
    {
        Show(null);
        // Where the choice isn't offered, the last one stays.
        if (EnableObj is not { Active: false })
            Options.NotifiesHide = toogleInteractable.IsOn ? Web.Timer.Epoch : 0;
    }

    private void Turn(int by)
    {
        if (MaxCount == 0) return;
        SelectId = (SelectId + by + MaxCount) % MaxCount;
        OnView();
    }

    /// <summary>Without the new picture the one before stays.</summary>
    private IEnumerator<Wait?> Download(string address)
    {
        Task<Picture> picture = WebPicture.Get(Web.Instance?.Follow(address) ?? address);
        while (!picture.IsCompleted) yield return null;
        if (picture.IsCompletedSuccessfully) Show(new Texture(picture.Result, address));
        else Log.Warn($"The picture of a notice did not arrive: {picture.Exception?.InnerException?.Message}");
    }

    private void Show(Texture? texture)
    {
        Img.Texture?.Dispose();
        Img.Texture = texture;
        Img.Enabled = texture is not null;
    }
}
