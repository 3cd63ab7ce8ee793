using Brix.Kit;
using Engine;

namespace Brix;

/// <summary>A bar of the kit that is blue on the way to its goal and gold once it is there.</summary>
internal sealed class GoalBar : Progress
{
    public override float Value
    {
        get => Fill.Value;
        set
        {
            Fill.Value = value;
            Fill.Filling.Object.Get<Image>()!.Sprite =
                Content.Sprite("look/ui/progress_fill_" + (value >= 1 ? "gold" : "sky"));
        }
    }

    private BarFill Fill => Object.Get<BarFill>()!;

    // A row may be filled before it first shows: its value stays.
    protected override void OnCreated()
    {
    }
}
