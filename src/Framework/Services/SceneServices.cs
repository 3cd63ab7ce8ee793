using Brix.Kit;
using Engine;

namespace Brix;

/// <summary>
/// What every scene has: the player's hands, and the dialog, toast, fade and busy sign that screens reach through
/// static calls, dressed by the kit and wired to their motions. A scene composes them once.
/// </summary>
public static partial class SceneServices
{
    /// <summary>Above all that screens show.</summary>
    private const int Order = 1000;

    /// <summary>Above every question that anybody asks.</summary>
    private const int MessageOrder = 3000;

    /// <summary>
    /// Adds the services to the scene being composed. The busy signs are made with the first scene and stay.
    /// </summary>
    public static void Compose()
    {
        if (DialogWindow.Instance is { } other)
            throw new InvalidOperationException(
                $"{other.Object.Path} serves every loaded scene already. "
                + "A scene beside that one needs no services of its own.");
        SceneObject input = new("EventSystem");
        input.Add<EventSystem>();
        input.Add<PhysicalDragThreshold>();
        Parts.Surface("Services", Order, Fade("Fade"), Layer("Dialogs", new DialogView().Part)).Under(null);
        Parts.Surface("Messages", MessageOrder, Toasts(), Touches()).Under(null);
        if (!LoadingIcon.Instance.Alive()) Parts.Surface("Busy", Order + 1, Busy(), Watch()).Under(null);
    }

    /// <summary>A cover of its own, that <see cref="FadeInOut"/> knows by its name.</summary>
    /// <param name="takesClicks">Whether nothing below it can be used while it is up.</param>
    public static SceneObject Fade(string name, bool takesClicks = true)
    {
        SceneObject cover = Parts.Box(Look.Color.Night0).Named(name).Cover().Get(out Image image);
        image.Hit = takesClicks;
        Passage passage = cover.Add<Passage>();
        cover.Add<FadeInOut>(fade =>
        {
            fade.onFadeOut.Bind(() => passage.Play(FadeTime, Easing.Linear, Show, fade.FadeOutEnd));
            fade.onFadeIn.Bind(() => passage.Play(FadeTime, Easing.Linear, share => Show(1 - share), fade.FadeInEnd));
            fade.onImmediatelyOut.Bind(() =>
            {
                Show(1);
                fade.FadeOutEnd();
            });
            fade.onImmediatelyIn.Bind(fade.FadeInEnd);
        });
        return cover;

        void Show(float share) => image.Shade = Color.White.WithAlpha(share);
    }

    private const float FadeTime = 300;

    private static SceneObject Layer(string name, SceneObject part) => Parts.New(name).Cover().Holding(part);
}
