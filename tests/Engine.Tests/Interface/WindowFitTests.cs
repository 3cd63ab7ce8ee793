using System.Numerics;
using Brix;

namespace Engine.Tests.Interface;

public class WindowFitTests
{
    [Theory]
    [InlineData(1080, 1920, WindowShape.Tall, 1, 0, 1080, 1920)]
    [InlineData(540, 960, WindowShape.Tall, .5, 0, 1080, 1920)]
    [InlineData(1080, 2400, WindowShape.Tall, 1, 0, 1080, 2400)]
    [InlineData(1080, 1875, WindowShape.Tall, 1, 0, 1080, 1875)]
    [InlineData(1045, 1045, WindowShape.Wide, .5, 1010, 2090, 2090)]
    [InlineData(1440, 1920, WindowShape.Middle, 1, 180, 1440, 1920)]
    [InlineData(1742, 871, WindowShape.Wide, .5, 2404, 3484, 1742)]
    public void EveryShapeHasItsScaleAndColumn(
        float width, float height, WindowShape shape, float scale, float columnAt, float unitsWide, float unitsHigh)
    {
        WindowFit fit = new();
        Vector2 window = new(width, height);

        Assert.Equal(shape, fit.ShapeOf(window));
        Assert.Equal(scale, fit.Scale(window), 4);
        Assert.Equal(new Rect(columnAt, 0, 1080, unitsHigh), fit.Column(window));
        Assert.Equal(shape == WindowShape.Wide ? columnAt : unitsWide, fit.Scene(window).Width);
    }
}
