/*
 * Lays out all effects of the library in a grid before one camera, in rows of eight, each scaled
 * to its cell, labelled and restarted whenever it ends.
 */
using System.Numerics;
using Brix;
using Engine;

namespace Gallery.Entries;

/// <summary>All effects, each playing again and again over its name.</summary>
public sealed class Effects : IEntry
{
    private const int Columns = 8;
    private static readonly Vector2 cell = new(270, 300);

    public string Name => "effects";
    /// <summary>
    /// Eight columns of 270 fill the width. Nine rows of 300 fit the height, so a 73rd effect would
    /// be centred at 2880, below the edge: raise the height with the number of effects.
    /// </summary>
    public (int Width, int Height) Size => (2160, 2740);
    public float At => .1f;

    public void Build(SceneObject canvas)
    {
        new SceneObject("Camera")
            .Add<Camera>(c =>
            {
                c.Background = Color.FromHex("#86C79B");
                c.Size = Size.Height / 2f / PictureSpace.PixelsPerHeight;
            })
            .Transform.LocalPosition = new(0, 0, -10);
        int place = 0;
        foreach (string name in EffectLibrary.Names)
        {
            // Pixels from the middle of the page, y upwards. Place 9 is column 1, row 1: x = 1.5 *
            // 270 - 1080 = -675, y = 1370 - 1.6 * 300 = 890.
            Vector2 at = new((place % Columns + .5f) * cell.X - Size.Width / 2f,
                Size.Height / 2f - (place / Columns + .6f) * cell.Y);
            place++;
            var shown = new SceneObject(name);
            shown.Transform.LocalPosition = new(at / PictureSpace.PixelsPerHeight, 0);
            shown.Transform.LocalScale = new(PictureSpace.PixelsPerUnit / PictureSpace.PixelsPerHeight, 1, 1);
            float largest = MathF.Max(EffectLibrary.Find(name).Size.X, EffectLibrary.Find(name).Size.Y);
            EffectRenderer effect = shown.Add<EffectRenderer>(e =>
            {
                e.Effect = name;
                // Shrinks to at most 220 on the longer side and never enlarges: 440 gives a scale
                // of 0.5, 100 stays at 1.
                e.Scale = MathF.Min(1, 220 / largest);
            });
            effect.Ended.Bind(effect.Play);
            shown.Add<Sign>(s =>
            {
                s.Text = name;
                s.At = new(-60, -90);
            });
        }
    }
}
