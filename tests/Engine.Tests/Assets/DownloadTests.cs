namespace Engine.Tests.Assets;

public sealed class DownloadTests : SceneTest
{
    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("downloads");

    public DownloadTests()
    {
        PlayerFolder.Root = Path.Combine(folder.FullName, "player");
        Downloads.Source = Path.Combine(folder.FullName, "source");
        Put("patch/tables/a", 100_000);
        Put("patch/b", 50_000);
        Put("voices/c", 10);
    }

    private void Put(string file, int size)
    {
        string path = Path.Combine(Downloads.Source, file);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllBytes(path, new byte[size]);
    }

    private static Download Run(string label)
    {
        Download download = Downloads.Start(label);
        download.Wait();
        return download;
    }

    [Fact]
    public void A_broken_download_goes_on_with_what_is_missing()
    {
        Assert.Equal(150_000, Downloads.SizeOf("patch"));
        Downloads.BreakAfter = 120_000;
        Download broken = Run("patch");
        Assert.Equal((true, true, "The line broke."), (broken.Done, broken.Failed, broken.Error));
        Assert.InRange(broken.Fraction, .2f, .9f);
        Assert.InRange(Downloads.SizeOf("patch"), 50_000, 100_000);

        Downloads.BreakAfter = null;
        Download whole = Run("patch");
        Assert.Equal((true, false, 1), (whole.Done, whole.Failed, whole.Fraction));
        Assert.Equal(0, Downloads.SizeOf("patch"));
        Assert.Equal(100_000, new FileInfo(Path.Combine(Downloads.FolderOf("patch")!, "tables", "a")).Length);
        Put("patch/b", 60_000);
        Assert.Equal(60_000, Downloads.SizeOf("patch"));
        folder.Delete(recursive: true);
    }

    [Theory]
    [InlineData("none")]
    [InlineData("../source/patch")]
    [InlineData("")]
    public void An_unknown_set_is_empty_and_succeeds(string label)
    {
        Assert.Equal((0, null), (Downloads.SizeOf(label), Downloads.FolderOf(label)));
        Assert.False(Run(label).Failed);
        folder.Delete(recursive: true);
    }

    [Fact]
    public void Removing_them_follows_no_links()
    {
        Run("voices");
        string outside = Path.Combine(folder.FullName, "outside"), kept = PlayerFolder.File("downloads");
        Directory.CreateDirectory(outside);
        File.WriteAllText(Path.Combine(outside, "mine"), "");
        Directory.CreateSymbolicLink(Path.Combine(kept, "link"), outside);
        Assert.True(Downloads.Clear());
        Assert.False(Directory.Exists(kept));
        Directory.CreateSymbolicLink(kept, outside);
        Assert.True(Downloads.Clear());
        Assert.False(Directory.Exists(kept));
        Assert.True(File.Exists(Path.Combine(outside, "mine")));
        Assert.True(Downloads.Clear());
        folder.Delete(recursive: true);
    }
}
