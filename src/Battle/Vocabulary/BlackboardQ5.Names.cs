/*
 * Fixes the words for states, events, equipment and game modes as constants whose text is the
 * identifier itself, so renaming one changes the string that is compared or looked up.
 */
namespace Brix;

public static partial class BlackboardQ5
{
    /// <summary>States of a creature.</summary>
    public static class State
    {
        public const string 홀드 = nameof(홀드);
        public const string 정지 = nameof(정지);
        public const string 이동 = nameof(이동);
        public const string 스킬 = nameof(스킬);
        public const string 죽음 = nameof(죽음);
        public const string 스턴 = nameof(스턴);
    }

    /// <summary>Events that move a creature from state to state.</summary>
    public static class Event
    {
        public const string 시작 = nameof(시작);
        /// <summary>
        /// This text is also a state's name, as are 이동, 죽음, 홀드 and 스턴; only the class tells them
        /// apart.
        /// </summary>
        public const string 정지 = nameof(정지);
        public const string 이동 = nameof(이동);
        public const string 공격 = nameof(공격);
        public const string 죽음 = nameof(죽음);
        public const string 홀드 = nameof(홀드);
        public const string 스턴 = nameof(스턴);
    }

    public static class Equipment
    {
        public const string 무기 = nameof(무기);
        public const string 방패 = nameof(방패);
        public const string 망토 = nameof(망토);
    }

    public static class GameMode
    {
        public const string 스테이지 = nameof(스테이지);
        public const string 퀘스트 = nameof(퀘스트);
    }

    /// <summary>The places of a partner's list in "User"/"동료정보".</summary>
    public enum PartnerInfo
    {
        /// <summary>
        /// Numbers follow the order, from LV at 0 to 신뢰 at 5, so inserting a member shifts the
        /// later places.
        /// </summary>
        LV,
        Point,
        Exp,
        /// <summary>
        /// PartnerPropertyIndex searches within names, so 공격력 and 회복력 both give 3.
        /// </summary>
        공격력_회복력,
        생명력,
        신뢰,
    }
}
