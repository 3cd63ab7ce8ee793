using Brix;
using Brix.Kit;
using Engine;
using Framework.Tests.Services;

namespace Framework.Tests.Kit;

public sealed class PartSoundTests : ServicesTest
{
    private readonly Mixer mixer = new();
    private readonly float[] block = new float[Mixer.Block * 2];

    public PartSoundTests() => Audio.Use(mixer);

    private string[] Heard()
    {
        mixer.Mix(block);
        string[] heard = [.. mixer.Sounding];
        while (mixer.Sounding.Any()) mixer.Mix(block);
        return heard;
    }

    [Fact]
    public void Parts_are_heard_when_a_hand_uses_them()
    {
        SceneObject gold = Parts.Primary("예").Pin(.5f, .2f).Under(Surface),
            plain = Parts.Secondary("아니요").Pin(.5f, .4f).Under(Surface),
            toggle = Parts.Switch().Pin(.5f, .6f).Under(Surface),
            dead = Parts.Secondary("꺼짐").Pin(.5f, .8f).Under(Surface);
        dead.Get<Button>()!.Interactable = false;
        Tap(gold);
        Assert.Equal(["sound/press_gold"], Heard());
        Tap(plain);
        Assert.Equal(["sound/press"], Heard());
        Tap(toggle);
        Assert.Equal(["sound/toggle"], Heard());
        Tap(dead);
        Assert.Equal(["sound/error"], Heard());
        plain.Get<Button>()!.Click();
        toggle.Get<Toggle>()!.IsOn = false;
        plain.Add<CanvasGroup>(g => g.Interactable = false);
        Tap(plain);
        Assert.Empty(Heard());
    }

    [Fact]
    public void One_tap_has_one_sound()
    {
        SceneObject sheet = Parts.Sheet().Rising().Get(out PopupWindow window).Under(Surface),
            next = Parts.Sheet().Rising().Under(Surface);
        Button button = Parts.Secondary("").Pin(.5f, .9f).Under(Surface).Get<Button>()!;
        button.Clicked.Add(() => window.Popup = true);
        Tap(button.Object);
        Frame();
        Assert.Equal(["sound/sheet_open"], Heard());

        button.Clicked.ClearAdded();
        button.Clicked.Add(() =>
        {
            sheet.Hush();
            next.Hush();
            sheet.Active = false;
            next.Active = true;
        });
        Wait(.5f);
        Tap(button.Object);
        Frame();
        Assert.Equal(["sound/press"], Heard());

        button.Clicked.ClearAdded();
        button.Clicked.Add(() => Toast.Refuse("아직 안 돼요"));
        Wait(.5f);
        Tap(button.Object);
        Frame();
        Assert.Equal(["sound/error"], Heard());
    }

    [Fact]
    public void Sheets_are_heard_coming_and_going_unless_they_were_never_seen()
    {
        SceneObject sheet = Parts.Sheet().Under(Surface);
        sheet.Active = false;
        Frame();
        Assert.Empty(Heard());
        sheet.Active = true;
        Frame();
        Frame();
        Assert.Equal(["sound/sheet_open"], Heard());
        sheet.Active = false;
        Assert.Equal(["sound/sheet_close"], Heard());
    }

    [Fact]
    public void A_sheet_is_heard_when_it_begins_to_close()
    {
        Parts.Sheet().Rising().Get(out PopupWindow window).Under(Surface);
        window.Popup = true;
        Wait(.3f);
        Assert.Equal(["sound/sheet_open"], Heard());
        window.Close();
        Assert.Equal(["sound/sheet_close"], Heard());
        Wait(.3f);
        Assert.Empty(Heard());
    }
}
