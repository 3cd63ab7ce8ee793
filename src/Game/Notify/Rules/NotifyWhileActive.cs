namespace Brix;

/// <summary>Lights its path for as long as its object is on.</summary>
internal sealed class NotifyWhileActive : INotify
{
    protected override void OnEnabled() => IsBroadcast = true;

    protected override void OnDisabled() => IsBroadcast = false;
}
