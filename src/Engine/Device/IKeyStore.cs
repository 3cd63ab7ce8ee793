namespace Engine;

/// <summary>Keeps the one key of this program on this device where other programs and users can't read it.</summary>
public interface IKeyStore
{
    /// <summary>The key kept earlier, or none.</summary>
    /// <param name="withheld">There is one, but it is not handed out now.</param>
    byte[]? Read(out bool withheld);

    /// <summary>False when it can't be kept.</summary>
    bool Write(byte[] key);
}
