namespace Brix.Server;

public static partial class BlackboardNet
{
    /// <summary>The flags of the user's mask that every new local day clears.</summary>
    public const uint UserDayReset = 0x370;

    /// <summary>Flags of "User"/"기록"/"마스크".</summary>
    [Flags]
    public enum UserMask : uint
    {
        랭킹_오픈 = 0x1,
        광고_제거 = 0x2,
        무료일일퀘스트 = 0x10,
        무료일일보석 = 0x20,
        게임초대보상 = 0x40,
        튜토리얼완료 = 0x80,
        광고일일퀘스트 = 0x100,
        광고일일보석 = 0x200,
        패스_챕터 = 0x10000,
        패스_레벨 = 0x20000,
        패스_시간 = 0x40000,
        광고_제거_골드 = 0x1000000,
        광고_제거_경험치 = 0x2000000,
        광고_제거_공격력 = 0x4000000,
        광고_제거_생명력 = 0x8000000,
        광고_제거_가속 = 0x10000000,
    }

    /// <summary>What a mission record's count means when it isn't progress.</summary>
    public static class MissionState
    {
        public const long Progress = 0;
        public const long Clear = -1;
        public const long Ads = -2;
        public const long Complete = -3;
    }
}
