namespace Brix.Kit;

/// <summary>Lets a bar of the kit, on the same object, serve where a <see cref="Progress"/> is asked for.</summary>
public sealed class BarProgress : Progress
{
    public override float Value { get => Fill.Value; set => Fill.Value = start = value; }

    private BarFill Fill => Object.Get<BarFill>()!;
}
