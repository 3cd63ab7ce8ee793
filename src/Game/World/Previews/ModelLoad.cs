using Brix.IdleGame;
using Brix.Kit;
using Engine;

namespace Brix;

/// <summary>
/// A figure that was made for a screen, which releases it when it is no longer shown.
/// Its gear lies on the figures' page and needs no handles of its own.
/// </summary>
public sealed class ModelLoad
{
    internal ModelLoad(SceneObject parent, string figure, Action<Model>? onCompleted)
    {
        SceneObject made = new SceneObject("Model", parent, rect: true).Cover();
        Model = ModelTemplate.Over(made.Add(new FigureImage { Figure = figure, Hit = false }));
        // A frame later: by then it is dressed, and whoever asked holds this handle.
        if (onCompleted is not null) BehaviourManager.AddEvent(BehaviourManager.Mode.Frame, Complete, once: true);

        void Complete(float delta)
        {
            if (Valid) onCompleted(Model);
        }
    }

    /// <summary>Until it is released, or has gone with its parent.</summary>
    public bool Valid => Model.Alive;

    internal Model Model { get; }

    public void Release()
    {
        if (Valid) Model.Object.DestroyNow();
    }
}
