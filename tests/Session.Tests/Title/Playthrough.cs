using Brix;

namespace Game.Tests.Title;

/// <summary>The game as the program starts it: with its title.</summary>
internal sealed class Playthrough : SteppedGame
{
    /// <param name="first">What happens to the first requests.</param>
    public Playthrough(params ReadOnlySpan<Delivery> first)
    {
        Transport.Expect(first);
        BeginOnNewDevice();
    }

    protected override void Begin() => Engine.Scenes.Load(TitleScene.Name, TitleScene.Compose);
}
