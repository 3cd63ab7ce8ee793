using System.Numerics;
using Brix;
using Engine.Backend;

namespace Engine.Tests.Interface;

public class DrawingTests : InterfaceTest
{
    private static IReadOnlyList<RecordedBatch> Drawn()
    {
        Frame();
        return ((Recording)Graphics.Device).Batches;
    }

    private static float AreaOf(RecordedBatch go)
    {
        float drawn = 0;
        for (int i = 0; i < go.Indices.Length; i += 3)
        {
            Vector3 a = go.Vertices[go.Indices[i]].Position, b = go.Vertices[go.Indices[i + 1]].Position,
                c = go.Vertices[go.Indices[i + 2]].Position;
            drawn += MathF.Abs(Vector3.Cross(b - a, c - a).Z) / 2;
        }
        return drawn;
    }

    private static SceneObject Text(SceneObject parent, float x, float y)
    {
        SceneObject box = Box("Text", parent, x, y, visible: false);
        box.Add<Label>(l => l.Text = "글");
        return box;
    }

    [Fact]
    public void RowsOfPicturesAndTextsTakeTwoGoes()
    {
        for (int i = 0; i < 20; i++)
            Text(Box("Row", Canvas.Object, 0, i * 90, 500, 80), 20, 0).Rect!.SizeDelta = new(80);

        IReadOnlyList<RecordedBatch> goes = Drawn();

        Assert.Equal(2, goes.Count);
        Assert.Equal([80, 80], goes.Select(g => g.Vertices.Length));
        Assert.All(goes, g => Assert.Equal(79, g.Indices.Max()));
    }

    [Fact]
    public void WhatLiesOnATextIsDrawnAfterIt()
    {
        SceneObject text = Text(Box("Below", Canvas.Object), 0, 0);
        Box("Above", Canvas.Object, 10, 40, 20, 20).Get<Image>()!.Color = Color.Black;

        IReadOnlyList<RecordedBatch> goes = Drawn();

        Assert.Equal(3, goes.Count);
        Assert.Equal(Color.Black.Packed, goes[2].Vertices[0].Color);
        text.Active = false;
        Assert.Single(Drawn());
    }

    [Theory]
    [InlineData(FillMode.Clockwise, .125f, 50, 50, 1250)]
    [InlineData(FillMode.Clockwise, .625f, 0, 0, 6250)]
    [InlineData(FillMode.Counterclockwise, .25f, 0, 50, 2500)]
    [InlineData(FillMode.Right, .25f, 0, 0, 2500)]
    [InlineData(FillMode.Down, .75f, 0, 25, 7500)]
    public void APartOfAPictureIsShown(FillMode fill, float amount, float left, float low, float area)
    {
        Image image = Box("Part", Canvas.Object).Get<Image>()!;
        image.Fill = fill;
        image.FillAmount = amount;

        RecordedBatch go = Assert.Single(Drawn());

        Assert.Equal(area, AreaOf(go), 1f);
        Assert.Equal((left, low), (go.Vertices.Min(v => v.Position.X), go.Vertices.Min(v => v.Position.Y) - 1820));
    }

    [Fact]
    public void APictureKeepsItsShapeAndARoundOneFillsItsPlaceButForTheCorners()
    {
        var wide = new Sprite(new Texture(16, 8));
        Image kept = Box("Kept", Canvas.Object).Get<Image>()!;
        (kept.Sprite, kept.KeepAspect) = (wide, true);
        Assert.Equal(100 * 50, AreaOf(Assert.Single(Drawn())), 1f);

        kept.Object.Active = false;
        Box("Round", Canvas.Object, visible: false).Add<RoundPicture>(p => (p.Sprite, p.Radius) = (wide, 20));
        RecordedBatch round = Assert.Single(Drawn());
        Assert.Equal(100 * 100 - (4 - MathF.PI) * 20 * 20, AreaOf(round), 20f);
        Assert.Equal((1820, 1920), (round.Vertices.Min(v => v.Position.Y), round.Vertices.Max(v => v.Position.Y)));
    }

    [Fact]
    public void AGroupFadesAndAClipCutsWhatIsInIt()
    {
        SceneObject window = Box("Window", Canvas.Object, 100, 0, 200, 50, visible: false);
        window.Add<ClipArea>();
        window.Add<CanvasGroup>(g => g.Alpha = .5f);
        Box("Inside", window, 50, 0).Get<Image>()!.Color = Color.White.WithAlpha(.5f);

        RecordedBatch go = Assert.Single(Drawn());

        Assert.Equal(new PixelArea(100, 1870, 200, 50), go.Clip);
        Assert.Equal(Color.White.WithAlpha(.25f).Packed, go.Vertices[0].Color);
        window.Get<CanvasGroup>()!.Alpha = 0;
        Assert.Empty(Drawn());
    }
}
