using System.Numerics;
using Engine.Backend;

namespace Engine.Tests.Fields;

public sealed class FloatingNumbersTests : SceneTest
{
    [Fact]
    public void Numbers_that_come_at_once_cover_no_other()
    {
        const int corners = 4, digits = 9;
        new SceneObject("Camera").Add<FieldCamera>();
        FloatingNumbers numbers = new SceneObject("Numbers").Add<FloatingNumbers>();
        Font font = Font.Find("NanumSquareRoundB");
        var random = new Random(1);
        for (int crowd = 0; crowd < 30; crowd++)
        {
            Vector3[] bars = [.. Enumerable.Range(0, 12).Select(_ => new Vector3(Near(), 2, Near()))];
            for (int i = 0; i < 6; i++) numbers.ShowBeside(new('8', digits), bars[i], new(font, 40 + i % 2 * 12), bars);
            Frames(10);

            IEnumerable<Vertex> vertices = ((Recording)Graphics.Device).Batches.SelectMany(batch => batch.Vertices);
            Brix.Rect[] drawn = [.. vertices.Chunk(corners * digits).Select(Inside)];
            Assert.InRange(drawn.Length, 3, 6);
            Assert.All(drawn, number =>
                Assert.Single(drawn, other => other.Intersect(number) is { Width: > 0, Height: > 0 }));
            Frames(30);
        }

        float Near() => random.NextSingle() * 5 - 2.5f;
    }

    [Fact]
    public void A_number_keeps_out_from_under_what_covers_the_field_until_it_fades()
    {
        new SceneObject("Camera").Add<FieldCamera>();
        Brix.Rect above = new(-1000, 20, 2000, 1000), left = new(-1000, -1000, 960, 2000);
        new SceneObject("Numbers").Add<FloatingNumbers>()
            .ShowBeside("888", Vector3.Zero, new(Font.Find("NanumSquareRoundB"), 46), [], [above, left]);
        Frames(24);

        Brix.Rect drawn = Inside([.. ((Recording)Graphics.Device).Batches.SelectMany(batch => batch.Vertices)]);
        Assert.True(drawn.YMax < above.Y && drawn.X > left.XMax, $"{drawn}");
    }

    [Theory]
    [InlineData(45, 1), InlineData(-60, 0)]
    public void A_number_moves_out_from_under_an_edge_or_is_not_shown_at_all(float edge, int shown)
    {
        new SceneObject("Camera").Add<FieldCamera>();
        Brix.Rect left = new(-1000, -1000, 1000 - edge, 2000), right = new(edge + 30, -1000, 1000, 2000);
        new SceneObject("Numbers").Add<FloatingNumbers>()
            .ShowBeside("8", Vector3.Zero, new(Font.Find("NanumSquareRoundB"), 46), [], [left, right]);
        Frames(12);

        Vertex[] letters = [.. ((Recording)Graphics.Device).Batches.SelectMany(batch => batch.Vertices)];
        Assert.Equal(shown * 4, letters.Length);
        Assert.All(letters, corner => Assert.InRange(PictureSpace.Seen(corner.Position).X, -edge, edge + 30));
    }

    [Fact]
    public void A_number_stays_in_the_picture_when_the_camera_moves_on()
    {
        new SceneObject("Camera").Add<FieldCamera>();
        FloatingNumbers numbers = new SceneObject("Numbers").Add<FloatingNumbers>();
        numbers.ShowBeside("888,888A", Vector3.Zero, new(Font.Find("NanumSquareRoundB"), 46), []);
        foreach ((float left, float right) in ((float, float)[])[(-9, .5f), (1, 11)])
        {
            numbers.Sides = () => (left, right);
            Frames(2);
            Vertex[] letters = [.. ((Recording)Graphics.Device).Batches.SelectMany(batch => batch.Vertices)];
            Assert.NotEmpty(letters);
            Assert.All(letters, corner => Assert.InRange(corner.Position.X, left, right));
        }
    }

    /// <summary>The middle half in height: a glyph's picture has a wide margin.</summary>
    private static Brix.Rect Inside(Vertex[] corners)
    {
        Vector2[] seen = [.. corners.Select(corner => PictureSpace.Seen(corner.Position))];
        Vector2 low = seen.Aggregate(Vector2.Min),
            high = seen.Aggregate(Vector2.Max), margin = new((high.Y - low.Y) / 4);
        return new(low + margin, high - low - 2 * margin);
    }
}
