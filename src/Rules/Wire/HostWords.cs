namespace Brix.Server;

/// <summary>What a game server says that the game must understand.</summary>
public static class HostWords
{
    /// <summary>In the server's error stream, before the name under which the damaged accounts are kept.</summary>
    public const string KeptAside = "The accounts are damaged and are kept as ";

    /// <summary>The two errors of a login whose password is not the account's.</summary>
    public const string WrongPassword = "계정의 암호가 맞지 않습니다.";
    public const string TooManyPasswords = "틀린 암호로 너무 많이 시도했습니다. 잠시 뒤에 다시 시도해 주세요.";

    /// <summary>The error of a login with an account that was deleted on another device.</summary>
    public const string AccountRemoved = "삭제된 계정입니다.";

    /// <summary>The error of a request that is not on the disk, before the reason.</summary>
    public const string NotSaved = "서버가 저장하지 못했습니다: ";

    /// <summary>What a game writes to the server that it has started when it no longer needs it.</summary>
    public const string Goodbye = "goodbye";

    /// <summary>The exit codes of a server whose folder belongs to another one, or can't be written to.</summary>
    public const int FolderInUse = 2, FolderUnwritable = 3;
}
