namespace Engine.Backend;

/// <summary>Something the machine lacks, said in one line together with what to install or do.</summary>
public sealed class BackendFault(string message) : Exception(message);
