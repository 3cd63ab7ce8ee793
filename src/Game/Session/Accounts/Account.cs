using Engine;

namespace Brix;

/// <summary>
/// The player's account on this device: its id, its password, which is kept locked, and the social sign-ins of this
/// run. What was read once holds until <see cref="DeleteUserID"/>.
/// </summary>
public static class Account
{
    private const string UserKey = "UserID", PassKey = "Pass";

    private static readonly Dictionary<PlatformLogin, string> SocialIDs = [];
    private static string user = "", pass = "";

    /// <summary>An empty id is not kept.</summary>
    public static string User
    {
        get => user.Length > 0 ? user : user = Preferences.Text(UserKey, "");
        set
        {
            if (!string.IsNullOrEmpty(value)) Preferences.Set(UserKey, value);
        }
    }

    /// <summary>An empty password is not kept.</summary>
    public static string Pass
    {
        get => pass.Length > 0 ? pass : pass = ReadPass();
        set
        {
            if (!string.IsNullOrEmpty(value) && SecretBox.Lock(value) is { } locked) Preferences.Set(PassKey, locked);
        }
    }

    /// <summary>
    /// The server has not let the stored account in. It stays stored until the player has chosen another way in.
    /// </summary>
    public static bool IsRefused { get; set; }

    public static string DeviceUniqueIdentifier => DeviceInfo.UniqueIdentifier;

    public static void DeleteUserID()
    {
        user = pass = "";
        Preferences.Set(UserKey, "");
        Preferences.Set(PassKey, "");
        Preferences.Save();
    }

    public static string GetSocialID(PlatformLogin platform) => SocialIDs.GetValueOrDefault(platform, "");

    public static void SetSocialID(PlatformLogin platform, string id) => SocialIDs[platform] = id;

    internal static void Reset()
    {
        user = "";
        pass = "";
        IsRefused = false;
        SocialIDs.Clear();
    }

    private static string ReadPass()
    {
        string kept = Preferences.Text(PassKey, "");
        if (kept.Length == 0 || SecretBox.IsLocked(kept)) return SecretBox.Open(kept);
        // An earlier version kept it as it was.
        Pass = kept;
        return kept;
    }
}
