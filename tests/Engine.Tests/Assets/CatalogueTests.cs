using System.Numerics;

namespace Engine.Tests.Assets;

public sealed class CatalogueTests : SceneTest
{
    [Fact]
    public void Sprites_know_their_size_place_and_borders()
    {
        Sprite popup = Content.Sprite("look/ui/popup");
        Assert.Equal((new Vector2(112, 112), new Vector4(52, 52, 56, 52)), (popup.Size, popup.Border));
        Vector2 onPage = popup.Uv.Size * new Vector2(popup.Texture.Width, popup.Texture.Height);
        Assert.InRange(Vector2.Distance(popup.Size, onPage), 0, .01f);
        Assert.Same(popup, Content.Sprite("look/ui/popup"));
        Assert.Same(popup.Texture, Content.Sprite("look/icons/bell").Texture);
    }

    [Fact]
    public void Small_windows_get_small_pictures_until_they_grow()
    {
        Screen.Resize(540, 960);
        Sprite bell = Content.Sprite("look/icons/bell");
        int small = bell.Texture.Width;
        Frame();
        Assert.Equal(small, bell.Texture.Width);

        Screen.Resize(720, 1280);
        Frame();
        Assert.Equal(small * 3 / 2, bell.Texture.Width);

        Screen.Resize(2160, 3840);
        Frame();
        Assert.Equal(small * 2, bell.Texture.Width);
        Assert.Equal(new Vector2(128), bell.Size);
    }

    [Fact]
    public void Small_pictures_stand_in_while_the_large_ones_are_read_over_several_frames()
    {
        Screen.Resize(1080, 1920);
        Content.Catalogue.Atlas.SmallFirst = true;
        Sprite bell = Content.Sprite("look/icons/bell");
        Texture small = bell.Texture;

        int frames = 0;
        for (; bell.Texture == small && frames < 100; frames++) Frame();

        Assert.InRange(frames, 2, 10);
        Assert.Equal((small.Width * 2, true), (bell.Texture.Width, small.Disposed));
    }

    [Fact]
    public void Over_the_budget_the_page_longest_out_of_sight_makes_way_and_comes_back_when_it_is_drawn()
    {
        Sprite meadow = Content.Sprite("look/fields/meadow/slab");
        Texture first = meadow.Texture;
        Frame();
        Texture second = Content.Sprite("look/fields/snow/slab").Texture;
        Sprite inSight = Content.Sprite("look/fields/mine/slab");
        Texture third = inSight.Texture;
        (bool, bool, bool) DroppedWithRoomFor(double pages)
        {
            Content.Catalogue.Atlas.Budget = (long)(pages * first.Width * first.Height);
            for (int i = 0; i < Atlas.Patience * 2; i++)
            {
                _ = inSight.Texture;
                Frame();
            }
            return (first.Disposed, second.Disposed, third.Disposed);
        }

        Assert.Equal((false, false, false), DroppedWithRoomFor(3.5));
        Assert.Equal((true, false, false), DroppedWithRoomFor(2.5));
        Assert.Equal((true, true, false), DroppedWithRoomFor(0));
        Assert.Equal((first.Width, false), (meadow.Texture.Width, meadow.Texture.Disposed));
    }

    [Fact]
    public void Content_that_is_missing_is_named_and_the_program_goes_on()
    {
        Assert.Same(Graphics.Missing, Content.Sprite("look/ui/nothing").Texture);
        Content.Sprite("look/ui/nothing");
        Assert.Equal(["There is no picture \"look/ui/nothing\" in the content."], TakeLog());

        Content.Catalogue = Catalogue.Open("nowhere");
        Assert.StartsWith("The list of contents ", Assert.Single(TakeLog()));
    }

    [Fact]
    public void A_damaged_page_is_named_and_shown_as_a_pattern()
    {
        DirectoryInfo folder = Directory.CreateTempSubdirectory("content");
        try
        {
            File.WriteAllText(Path.Combine(folder.FullName, "catalogue.json"), """
                {
                  "files": {},
                  "pages": { "p": { "size": [8, 8], "white": [4, 4], "files": [{ "scale": 1, "path": "p.page" }] } },
                  "sprites": { "a": { "page": "p", "box": [0, 0, 4, 4] } }
                }
                """);
            File.WriteAllBytes(Path.Combine(folder.FullName, "p.page"), [8, 0, 0, 0, 8, 0, 0, 0, 1, 2, 3]);
            Content.Catalogue = Catalogue.Open(folder.FullName);
            Assert.Same(Graphics.Missing, Content.Sprite("a").Texture);
            Assert.StartsWith($"The pictures in {Path.Combine(folder.FullName, "p.page")} can't be read, "
                + "a pattern stands in for them: ", Assert.Single(TakeLog()));
        }
        finally { folder.Delete(recursive: true); }
    }
}
