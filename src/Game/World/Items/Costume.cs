using Brix.IdleGame;

namespace Brix;

/// <summary>The pieces of gear that a costume puts on a model.</summary>
public sealed record Costume(Costume.Part[] parts)
{
    /// <summary>The skin that holds a figure's clothes.</summary>
    public const string Skin = "코스튬";

    /// <summary>A skin of the model, and the piece for it.</summary>
    public readonly record struct Part(string name, string mesh);

    /// <summary>Skins that the model lacks are skipped; those that the costume doesn't list stay as they are.</summary>
    public void Apply(Model model)
    {
        foreach (Part part in parts) model.GetSkinRenderer(part.name)?.Wear(part.mesh, Color.White);
    }
}
