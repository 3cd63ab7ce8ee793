using Brix.IdleGame;
using Engine;

namespace Brix.Q5;

/// <summary>A model that is loaded when it is needed, under the name of a table row.</summary>
public sealed record Character(DataReference table, AssetReference model)
{
    /// <summary>
    /// Gives the creature a new instance of the model, in place of the one it has, until it is released.
    /// </summary>
    public void SetModel(CreatureBehaviour creature)
    {
        CreatureController controller = creature.Controller;
        Model? before = controller.Model;
        Model made = model.Instantiate().Get<Model>()!;
        controller.Model = made;
        Drop(before);
        creature.onRelease.Add(() =>
        {
            if (controller.Model == made) controller.Model = null;
            Drop(made);
        });
    }

    private static void Drop(Model? old)
    {
        if (!old.Alive()) return;
        old.Object.Active = false;
        old.Object.Destroy();
    }
}
