/*
 * Works out a treasure chest's chance and experience by walking back from the open stage to the
 * current one with AddStageIndex, then raises the chance by the player's growth.
 */
namespace Brix.Server;

public static partial class BlackboardNet
{
    /// <summary>
    /// The chance of a treasure chest on the current stage: it sinks with every stage behind the open one.
    /// </summary>
    public static double StageChestRoleAndExp(
        int open, int current, DictionaryReader user, DictionaryReader player, DictionaryReader manager,
        DictionaryReader sideGames, DictionaryReader chapters, out long experience)
    {
        experience = 0;
        DictionaryReader box = sideGames.Dictionary("보물상자");
        if (current >= open || current < HexToID(box.String("스테이지", ""), 0)) return 0;

        double chance = box.Double("보상확률", 0), step = box.Double("감소", 0);
        experience = box.Long("보물상자_경험치", 0);
        while (chance > 0)
        {
            int before = open;
            // The target is tested before the deduction, so the stage right behind the open one
            // keeps the full chance; three behind, 0.5 with a step of 0.1 gives 0.3.
            open = AddStageIndex(manager, open, false, chapters);
            if (open == current || open == before) break;
            experience--;
            chance -= step;
        }
        int growth = user.Dictionary("성장레벨").Int("보물상자드랍", 0);
        return growth <= 0 ? chance : chance + chance * player.List("보물상자드랍").Double(growth, 0);
    }
}
