namespace ContentBuild.Pictures;

/// <summary>
/// Finds room for rectangles on a page of fixed width, as low as possible, by keeping the skyline of what stands there.
/// </summary>
public sealed class Packer(int width)
{
    private readonly List<(int X, int Y, int Width)> skyline = [(0, 0, width)];

    public int Height { get; private set; }

    public (int X, int Y) Add(int boxWidth, int boxHeight)
    {
        if (boxWidth > width) throw new ArgumentException($"A box {boxWidth} wide does not fit a page {width} wide.");
        int best = -1, bestY = int.MaxValue;
        for (int i = 0; i < skyline.Count && skyline[i].X + boxWidth <= width; i++)
        {
            int y = 0;
            for (int k = i; k < skyline.Count && skyline[k].X < skyline[i].X + boxWidth; k++)
                y = Math.Max(y, skyline[k].Y);
            if (y < bestY)
            {
                best = i;
                bestY = y;
            }
        }
        int x = skyline[best].X, end = x + boxWidth;
        Cover(best, end);
        skyline.Insert(best, (x, bestY + boxHeight, boxWidth));
        Height = Math.Max(Height, bestY + boxHeight);
        return (x, bestY);
    }

    /// <summary>Takes away the skyline from segment <paramref name="first"/> up to <paramref name="end"/>.</summary>
    private void Cover(int first, int end)
    {
        while (first < skyline.Count && skyline[first].X + skyline[first].Width <= end) skyline.RemoveAt(first);
        if (first < skyline.Count && skyline[first].X < end)
            skyline[first] = (end, skyline[first].Y, skyline[first].X + skyline[first].Width - end);
    }
}
