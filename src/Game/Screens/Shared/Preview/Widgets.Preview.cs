using Brix.Kit;
using Brix.UI;
using Engine;
using static Brix.Kit.Parts;

namespace Brix;

public static partial class Widgets
{
    /// <summary>
    /// A <see cref="ModelBehaviour"/>: the place of a figure, which stands on the middle of its lower edge.
    /// </summary>
    /// <param name="height">Of a hero with the tallest hat.</param>
    public static SceneObject Preview(float height, ModelBehaviour.Flags flags = 0, bool facesLeft = false)
    {
        const float Slimness = .8f;
        SceneObject part = Layers().Named("Preview").Size(height * Slimness, height);
        part.Add(new ModelBehaviour { flags = flags });
        part.Add(new FigureFit { FacesLeft = facesLeft });
        return part;
    }

    /// <summary>How large the figure's pictures are in a preview of that height.</summary>
    public static float PreviewScale(float height)
    {
        const float Tallest = 260;
        return height / Tallest;
    }

    /// <summary>Gives a figure the size of its place from its first picture on.</summary>
    private sealed class FigureFit : Component, ILayout
    {
        public bool FacesLeft { get; set; }

        public void Settled()
        {
            if (Object.GetBelow<FigureImage>() is { } figure)
            {
                figure.Scale = PreviewScale(Object.Rect!.Rect.Height);
                figure.Puppet.FacesLeft = FacesLeft;
            }
        }
    }
}
