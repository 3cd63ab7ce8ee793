namespace Brix.Server;

/// <summary>The places of a partner's list in "User"/"동료정보".</summary>
internal static class PartnerEntry
{
    public const int Level = 0;
    public const int Points = 1;
    public const int Experience = 2;
    public const int FirstProperty = 3;
    public const int LastProperty = 5;
    public const int Count = 6;
}
