namespace Brix;

/// <summary>The pieces of gear that a costume puts on a model.</summary>
public sealed partial record Costume(Costume.Part[] parts)
{
    /// <summary>The skin that holds a figure's clothes.</summary>
    public const string Skin = "코스튬";

    /// <summary>A skin of the model, and the piece for it.</summary>
    public readonly record struct Part(string name, string mesh);
}
