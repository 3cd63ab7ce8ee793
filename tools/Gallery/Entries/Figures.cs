using System.Numerics;
using Brix;
using Engine;

namespace Gallery.Entries;

/// <summary>Every figure with every clip.</summary>
public sealed class Figures : IEntries
{
    public IEnumerable<IEntry> All => FigureLibrary.Names.Select(n => new FigureStrips(n));
}

/// <summary>One row for each clip of a figure, the same movement at eight moments side by side.</summary>
public sealed class FigureStrips(string figure) : IEntry
{
    private const int Moments = 8;
    private const float Margin = 140;
    private readonly FigureData data = FigureLibrary.Figure(figure);

    public string Name => "figure " + figure;
    public (int Width, int Height) Size => ((int)(Margin + Moments * Cell.X), (int)(Clips.Length * Cell.Y));
    public float At => 1 / 60f;

    private string[] Clips => [.. FigureLibrary.Skeleton(data.Skeleton).Order];

    /// <summary>Large figures are shown at half their size, others a little smaller than in the game.</summary>
    private float Zoom => data.Height > 3.5f ? .5f : .8f;
    private Vector2 Cell =>
        new Vector2(data.Height > 3.5f ? 400 : 240, data.Height * PictureSpace.PixelsPerHeight + 90) * Zoom;

    public void Build(SceneObject canvas)
    {
        Color turf = Color.FromHex("#86C79B");
        // The lower left corner of the picture is the world's origin; seen straight from the front, one px is one px.
        new SceneObject("Camera")
            .Add<Camera>(c =>
            {
                c.Background = turf;
                c.Size = Size.Height / 2f / PictureSpace.PixelsPerHeight / Zoom;
            })
            .Transform.LocalPosition = new(0, Size.Height / 2f / PictureSpace.PixelsPerHeight / Zoom, -10);
        string[] clips = Clips;
        for (int row = 0; row < clips.Length; row++)
            for (int i = 0; i < Moments; i++) Add(clips[row], row, i);
    }

    private void Add(string clip, int row, int moment)
    {
        Vector2 foot = new(Margin + (moment + .5f) * Cell.X - Size.Width / 2f,
            Size.Height - (row + 1) * Cell.Y + 40 * Zoom);
        var place = new SceneObject($"{clip} {moment}");
        place.Transform.LocalPosition = new(foot / PictureSpace.PixelsPerHeight / Zoom, 0);
        place.Transform.LocalScale = new(PictureSpace.PixelsPerUnit / PictureSpace.PixelsPerHeight, 1, 1);
        FigureRenderer actor = place.Add<FigureRenderer>(f => f.Figure = figure);
        float length =
            FigureLibrary.Skeleton(data.Skeleton).Clips.GetValueOrDefault(clip == "attack" ? data.Attack : clip)?.Length
                ?? 1;
        actor.Puppet.Play(clip, then: clip, from: length * moment / Moments);
        if (moment == 0) place.Add<Sign>(s =>
        {
            s.Text = clip;
            s.At = new(-Cell.X / 2 / Zoom - 130, 150);
        });
    }
}
