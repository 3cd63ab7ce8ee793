using System.Numerics;
using Brix.Kit;
using Brix.UI;
using Engine;
using static Brix.Kit.Parts;

namespace Brix;

/// <summary>
/// The picture of <see cref="VS"/>: a dark band over the field with the opponent's name and his three figures.
/// </summary>
internal static class VersusBand
{
    private const float Hero = 260, Partner = 208, Overlap = -64, HeightInField = .4f;

    /// <summary>
    /// The staging is switched off on an active object, so that screens can name an opponent before it is shown.
    /// </summary>
    public static SceneObject Make()
    {
        SceneObject band =
            Banner.Band(HeightInField,
                Display("VS", Look.Color.Gold).Center(),
                Title("").Plain().Center().Unbroken().Get(out Label title),
                // Close together, so that two of one party don't look like two who fight each other.
                Line(Overlap,
                    Preview(Partner, out ModelBehaviour first),
                    Preview(Hero, out ModelBehaviour hero),
                    Preview(Partner, out ModelBehaviour second)).Aligned(.5f, 0))
            .Hidden();
        SceneObject staging = Layers(band).Named("Versus").Cover();
        VS versus = staging.Add(new VS
        {
            band = band,
            title = title,
            player = hero,
            partners = [first, second],
            playerPosition = Mirrored(Player.Instance.position),
            partnerPositions = [.. Q5.Partner.Instance.positions.Select(Mirrored)],
        });
        versus.Enabled = false;
        staging.Add<Standoff>();
        return staging;
    }

    private static Vector3 Mirrored(Vector3 place) => place with { X = -place.X };

    private static SceneObject Preview(float size, out ModelBehaviour model) =>
        Widgets.Preview(size, ModelBehaviour.Flags.ManualRelease, facesLeft: true).Get(out model);
}
