using Engine;

namespace Brix;

/// <summary>Lets a button send what was typed into the field beside this component.</summary>
public sealed class InputFieldEvent : Component
{
    public void OnSumit() => Object.Get<InputField>()!.Submit();
}
