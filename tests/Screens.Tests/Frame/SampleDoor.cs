using Brix;
using Engine;

namespace Game.Tests.Screens.Frame;

/// <summary>A door that only one test has.</summary>
internal sealed class SampleDoor(string name, DoorKind kind, Func<SceneObject> build) : Door(name, kind)
{
    public override SceneObject Build() => build();
}
