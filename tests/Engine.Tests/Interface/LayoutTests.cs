using System.Numerics;
using Brix;

namespace Engine.Tests.Interface;

public class LayoutTests : InterfaceTest
{
    [Fact]
    public void LeftOverRoomGoesToThoseThatAskForAShare()
    {
        SceneObject line = Box("Line", Canvas.Object, 40, 10, 1000, 100);
        line.Add<HorizontalLayout>(l =>
        {
            l.Margins = new(20, 10);
            l.Spacing = 8;
        });
        SceneObject icon = Box("Icon", line, width: 96, height: 96, visible: false);
        SceneObject text = Box("Text", line), button = Box("Button", line);
        text.Add<LayoutItem>(i => i.ShareX = 1);
        button.Add<LayoutItem>(i =>
        {
            i.MinWidth = 200;
            i.Width = 200;
        });

        Frame();

        Assert.Equal(new(60, 20, 96, 96), Seen(icon));
        Assert.Equal(new(164, 20, 648, 80), Seen(text));
        Assert.Equal(new(820, 20, 200, 80), Seen(button));
    }

    [Fact]
    public void ARowIsAsHighAsItsHighestPart()
    {
        SceneObject row = Box("Row", Canvas.Object, width: 300, height: 10);
        row.Add<HorizontalLayout>(l => l.Spacing = 10);
        row.Add<ContentFitter>(f => f.Height = true);
        foreach (float height in new[] { 30, 50, 40 }) Box("Part", row).Add<LayoutItem>(i => i.Height = height);
        Frame();
        Assert.Equal(50, Seen(row).Height);
    }

    [Fact]
    public void ElementsThatSizeThemselvesFillTheirFirstFrameAlready()
    {
        SceneObject column = Box("Column", Canvas.Object), line = Box("Line", Canvas.Object);
        foreach (SceneObject group in new[] { column, line }) group.Add<LayerLayout>();
        SceneObject inColumn = Box("Part", column), inLine = Box("Part", line);
        column.Add<WindowPart>();
        inLine.Add<LayoutItem>(i => i.Width = 300);
        line.Add<ContentFitter>(f => f.Width = true);

        Frame();

        Assert.Equal(new(0, 0, 1080, 1920), Seen(inColumn));
        Assert.Equal(300, Seen(inLine).Width);
    }

    [Fact]
    public void TooLittleRoomIsTakenFromWhatCanShrink()
    {
        SceneObject line = Box("Line", Canvas.Object, width: 300);
        line.Add<HorizontalLayout>();
        SceneObject a = Box("A", line), b = Box("B", line), c = Box("C", line);
        a.Add<LayoutItem>(i =>
        {
            i.MinWidth = 100;
            i.Width = 100;
        });
        b.Add<LayoutItem>(i =>
        {
            i.MinWidth = 0;
            i.Width = 300;
        });
        c.Add<LayoutItem>(i =>
        {
            i.MinWidth = 0;
            i.Width = 100;
        });

        Frame();

        Assert.Equal([100f, 150, 50], new[] { a, b, c }.Select(o => Seen(o).Width));
    }

    [Fact]
    public void ATextWrapsAtItsWidthAndSetsTheHeightOfWhatHoldsIt()
    {
        SceneObject column = Box("Column", Canvas.Object, width: 300, height: 10);
        column.Add<VerticalLayout>(l => l.Spacing = 10);
        column.Add<ContentFitter>(f => f.Height = true);
        SceneObject text = Box("Text", column, visible: false),
            below = Box("Below", column, height: 50, visible: false);
        Label label = text.Add<Label>(l => l.Text = "궁수 두 명이면 쉬워요. 방패는 꼭 들고 가세요, 보스가 등불을 던져요.");

        Frame();
        int lines = label.LineCount;

        Assert.InRange(lines, 3, 6);
        Assert.Equal(lines * 39 + 60, Seen(column).Height, 1f);
        Assert.Equal(Seen(text).YMax + 10, Seen(below).Y, 1f);

        label.Text = "짧은 글";
        Frame();
        Assert.Equal(39 + 60, Seen(column).Height, 1f);
    }

    [Fact]
    public void AGridBreaksIntoRowsAndSkipsWhatIsHidden()
    {
        SceneObject grid = Box("Grid", Canvas.Object, width: 330, height: 500);
        grid.Add<GridLayout>(g =>
        {
            g.Columns = 3;
            g.Cell = new(50, 80);
            g.Spacing = new(15, 20);
            g.Stretch = true;
        });
        SceneObject[] cells = [.. Enumerable.Range(0, 5).Select(i => Box($"{i}", grid))];
        cells[1].Active = false;

        Frame();

        Assert.Equal(new(0, 0, 100, 80), Seen(cells[0]));
        Assert.Equal(new(230, 0, 100, 80), Seen(cells[3]));
        Assert.Equal(new(0, 100, 100, 80), Seen(cells[4]));
    }

    [Theory]
    [InlineData(AspectMode.WidthControlsHeight, 100, 50)]
    [InlineData(AspectMode.HeightControlsWidth, 200, 100)]
    [InlineData(AspectMode.FitInParent, 400, 200)]
    [InlineData(AspectMode.EnvelopeParent, 1200, 600)]
    public void AnAspectIsKept(AspectMode mode, float width, float height)
    {
        SceneObject room = Box("Room", Canvas.Object, width: 400, height: 600), picture = Box("Picture", room);
        picture.Add<AspectFitter>(f =>
        {
            f.Mode = mode;
            f.Ratio = 2;
        });

        Frame();

        Assert.Equal(new Vector2(width, height), Seen(picture).Size);
    }

    [Fact]
    public void TheCanvasFollowsTheWindow()
    {
        SceneObject corner = Box("Corner", Canvas.Object);
        corner.Rect!.AnchorMin = corner.Rect.AnchorMax = corner.Rect.Pivot = Vector2.One;
        corner.Rect.AnchoredPosition = Vector2.Zero;

        Screen.Resize(540, 1200);
        Frame();

        Assert.Equal(new(490, 0, 50, 50), Seen(corner));
        Assert.Equal(new Vector2(1080, 2400), Canvas.Object.Rect!.Rect.Size);
    }
}
