/*
 * Checks the download of the asset patch and the loading of the first environment, which run side
 * by side. The first test breaks the download, waits for the error dialog and lets the retry
 * succeed; the second calls the progress display directly. Both must delete the temporary source
 * folder themselves.
 */
using Brix;
using Engine;
using Game.Tests.Session;
using Environment = Brix.Environment;

namespace Game.Tests.Title;

public sealed class AssetPatchTests : SessionTest
{
    private readonly DirectoryInfo source = Directory.CreateTempSubdirectory("downloads");
    private readonly List<string> events = [];

    [Fact]
    public void A_broken_download_is_tried_again_and_loading_happens_once()
    {
        Downloads.Source = source.FullName;
        File.WriteAllBytes(Path.Combine(source.CreateSubdirectory(AssetPatch.Label).FullName, "a"), new byte[100_000]);
        // Breaks the download before any byte has come through; null further down lets it run to
        // its end.
        Downloads.BreakAfter = 0;
        AssetPatch.PatchUrl = "somewhere/1";
        float last = 0;
        var meadow = new Environment();
        Loadables.Add("meadow", () => meadow);
        AssetPatch patch = new SceneObject("Patch").Add<AssetPatch>(p => p.firstEnvironment = "meadow");
        Assert.Equal(0, patch.DownloadPercent);
        patch.onPatchEnd.Bind(() => events.Add("patched"));
        patch.onLoadComplete.Bind(place => events.Add(place == meadow ? "loaded" : "lost"));
        patch.onLoadProgress.Bind(share =>
        {
            // The share may never fall back or exceed 1.
            Assert.InRange(share, last, 1);
            last = share;
        });
        // Loading finishes although the download has failed, so it doesn't wait for the patch. The
        // address is kept for the retry.
        Until(() => DialogWindow.Instance!.Object.Active && patch.IsLoaded);
        Assert.Equal(["loaded"], events);
        Assert.Equal("somewhere/1", AssetPatch.PatchUrl);

        Downloads.BreakAfter = null;
        DialogWindow.Instance!.OnConfirm();
        Until(() => events.Count > 1);
        // Further frames give a second "loaded" the chance to appear, which would fail the next
        // check.
        Frame(60);
        Assert.Equal(["loaded", "patched"], events);
        Assert.Equal((1, ""), (patch.DownloadPercent, AssetPatch.PatchUrl));
        Assert.Single(TakeLog());
        source.Delete(recursive: true);
    }

    [Fact]
    public void Progress_is_told_in_whole_percents_and_megabytes()
    {
        Data.Root["TestTexts"] = Json.ToJsonObject("""{"patch":"{0} %"}""");
        // Disabled, so it starts no download of its own and the size set below stands.
        AssetPatch patch = new SceneObject("Patch").Add<AssetPatch>(p => p.Enabled = false);
        patch.DownloadSize = 10_485_760;
        Patch texts = patch.Object.Add(new Patch { assetPatch = patch, text = DataReference.Parse("TestTexts/patch") });
        Frame();
        texts.onText.Bind(events.Add);
        texts.onDownload.Bind(events.Add);
        texts.Progress(.256f);
        // 25.6 percent is cut to 25, while 2.56 of 10 MiB is rounded to 2.6; a megabyte here is
        // 1,048,576 bytes.
        Assert.Equal(["25 %", "2.6MB / 10.0MB"], events);
        source.Delete();
    }
}
