namespace Brix;

/// <summary>Lights nothing: the fiefdom's buildings set their own dots.</summary>
public sealed class NotifyFiefdom : Notify;
