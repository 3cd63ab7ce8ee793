/*
 * Checks how texts reach the screen from the data table, when they are rewritten, how long ones
 * are cut, and how pictures and the version tell their state. Callbacks write into the inherited
 * Calls list, whose content or count the tests compare. Serializer builds a TextSerialize with one
 * item whose event records the text it is given, while other tests place parts under the inherited
 * Surface and read their labels.
 */
using Brix;
using Brix.Kit;
using Engine;
using Framework.Tests.Services;

namespace Framework.Tests.Texts;

public sealed class TextTests : ServicesTest
{
    private TextSerialize Serializer(TextSerialize.Flag flags)
    {
        SceneEvent<string> show = new();
        show.Bind(Calls.Add);
        return new SceneObject("Text").Add<TextSerialize>(t =>
        {
            t.flags = flags;
            t.items.Add(new(DataReference.Parse("String/화면/버튼/예"), show));
        });
    }

    /// <summary>
    /// The numbers are running totals after adding, after one frame, and after switching off and
    /// on. Enable writes at once and at each enabling (1, 1, 2), StartAndEnable holds its first
    /// write until the frame (0, 1, 2), and the last flag writes nothing here because no language
    /// changes.
    /// </summary>
    [Theory]
    [InlineData(TextSerialize.Flag.Enable, 1, 1, 2)]
    [InlineData(TextSerialize.Flag.StartAndEnable, 0, 1, 2)]
    [InlineData(TextSerialize.Flag.언어변화_감지, 0, 0, 0)]
    public void Texts_are_written_when_wanted(TextSerialize.Flag flags, int enabled, int started, int again)
    {
        TextSerialize text = Serializer(flags);
        Assert.Equal(enabled, Calls.Count);
        Frame();
        Assert.Equal(started, Calls.Count);
        text.Object.Active = false;
        text.Object.Active = true;
        Assert.Equal(again, Calls.Count);
    }

    [Fact]
    public void Words_follow_the_language_while_they_are_shown()
    {
        Setup setup = new() { Languages = [new("ko", ""), new("en", "")], CurrentISO = "ko" };
        setup.Initialize();
        SceneObject text = Parts.Body("").Saying("String/화면/버튼/예").Under(Surface);
        Table.DataSet(Data.Root, "Yes", 0, "String", "화면", "버튼", "예");
        // Changing the table alone does not touch the label; the change of language makes it read
        // the new entry.
        setup.CurrentISO = "en";
        Assert.Equal("Yes", TextOf(text));
        text.Active = false;
        Table.DataSet(Data.Root, "Si", 0, "String", "화면", "버튼", "예");
        setup.CurrentISO = "ko";
        // A hidden text ignores the change and keeps its old word. It catches up when it is
        // switched on.
        Assert.Equal("Yes", text.Get<Label>()!.Text);
        text.Active = true;
        Assert.Equal("Si", TextOf(text));

        TextSerialize often = Serializer(TextSerialize.Flag.Enable | TextSerialize.Flag.언어변화_감지);
        // Switching off and on must not leave two listeners behind, or the one change below would
        // write twice.
        often.Object.Active = false;
        often.Object.Active = true;
        Calls.Clear();
        setup.CurrentISO = "en";
        Assert.Single(Calls);
    }

    [Fact]
    public void A_missing_text_is_named_and_leaves_the_old_one()
    {
        SceneObject text = Parts.Body("그대로").Saying("String/없음").Under(Surface);
        Assert.Equal("그대로", TextOf(text));
        Assert.Equal(["/Surface/Text: There is no text at \"String/없음\"."], TakeLog());
    }

    [Fact]
    public void A_text_too_long_for_its_place_ends_in_points()
    {
        TextBehaviour text = Parts.New("Text").Size(200, 50).Under(Surface).Add<TextBehaviour>(t =>
        {
            // Without wrapping, the text cannot move to a second line and has to be cut at the
            // width of 200.
            t.Style = Letters.Style(TextKind.Body) with { Wrap = false };
            t.Text = "가나다라마바사아자차카타파하";
            t.option = TextBehaviour.Option.Ellipsis;
            t.onPopulateMeshComplate = () => Calls.Add("done");
        });
        Frame();
        Frame();
        // Two letters are optional because the place of the cut depends on the widths of the
        // glyphs.
        Assert.Matches("^가나다라마바?사?\\.\\.\\.$", text.Text);
        string cut = text.Text;
        text.Text = "짧은 글";
        Frame();
        Assert.Equal("짧은 글", text.Text);
        text.Text = "가나다라마바사아자차카타파하";
        Frame();
        // The same long text is cut at the same place after a short one has been shown, so the cut
        // leaves nothing behind.
        Assert.Equal(cut, text.Text);
        // The callback has run once in all, although the text was set three times.
        Assert.Equal(["done"], Calls);
    }

    [Fact]
    public void A_picture_tells_its_effects_once()
    {
        SceneEvent<bool> shiny = new();
        shiny.Bind(on => Calls.Add($"shiny {on}"));
        SpriteSerialize picture = Parts.Box(Color.White).Under(Surface).Add<SpriteSerialize>(s =>
        {
            s.effects.Add(new(SpriteSerialize.Effect.Shiny, shiny));
            s.colors.AddRange([Color.Black, Look.Color.Gold]);
        });
        picture.ShinyEnable = true;
        // Setting the value it already has raises nothing.
        picture.ShinyEnable = true;
        // No event was added for this effect, so the setter has no result and the getter stays
        // false.
        picture.GrayscaleEnable = true;
        // Disabling is the same switch turned round: true here raises the shiny event with False.
        picture.ShinyDisable = true;
        Assert.Equal(["shiny True", "shiny False"], Calls);
        Assert.False(picture.GrayscaleEnable);
        picture.ToggleColor01 = true;
        picture.ToggleColor01 = true;
        // The toggle is an index into colors: true takes entry 1, false entry 0.
        Assert.Equal(Look.Color.Gold, picture.Image.Color);
        picture.ToggleColor01 = false;
        Assert.Equal(Color.Black, picture.Image.Color);
    }

    [Fact]
    public void The_version_has_three_numbers()
    {
        new SceneObject("Version").Add<Brix.Version>(v => v.onVersion.Bind(Calls.Add));
        Frame();
        Assert.Matches(@"^V \d+\.\d+\.\d+$", Assert.Single(Calls));
    }
}
