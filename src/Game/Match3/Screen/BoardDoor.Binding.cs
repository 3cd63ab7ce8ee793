using Engine;

namespace Brix.Match3;

// How the sheet's parts and the board of each opening hear of each other.
internal sealed partial class BoardDoor
{
    private const int FrameRate = 60;

    /// <param name="hint">Shows while an item is selected.</param>
    private static void BindItems(Booster booster, ToggleGroup toggles, Level level, SceneObject hint)
    {
        // Going back puts the item down first.
        hint.Add(new Unfolded { Fold = toggles.AllOff });
        Label words = hint.GetBelow<Label>(inactive: true)!;
        foreach ((int index, Booster.Item item) in booster.items.Index())
        {
            item.toogle.Group = toggles;
            item.toogle.Changed.Bind(on =>
            {
                if (on) booster.UseItem(index);
                else booster.CancelItem(index);
                if (on) words.Text = $"{Words.Of("아이템설명/" + item.tramsmuteTile)}\n{Words.Of("설명/도구_놓기")}";
                // A suggested swap would look like the place for the item.
                PlayTips.Quiet = Controller.LockDoubleTab = hint.Active = booster.item.Length > 0;
                Controller.Instance?.Focus = new(-1, -1);
            });
        }

        // Else one drag would both swap and use an item.
        booster.onDragCell.Bind(toggles.AllOff);
        booster.onOutCell.Bind(toggles.AllOff);
        booster.onBooster.Bind(() => Toast.Refuse(Words.Of("설명/도구_특수")));
        booster.onUsed.Bind(level.ItemUsed);
        booster.Object.Get<BoardPicture>()!.onPressed.Bind(() =>
        {
            if (booster.item.Length > 0 || Controller.Instance is not { Enabled: false }) return;
            Audio.Play("no_moves");
            level.OnFieldClick();
        });

        level.onFieldEnded.Bind(() =>
        {
            toggles.AllOff();
            booster.CancelFocusItem();
            booster.Shuffle = false;
            // What was not sent has not been used.
            foreach (Booster.Item item in booster.items) item.UpdateCount(null);
        });
    }

    private static void BindBoard(Level level, Booster booster, MovesLeft left, GoalChips goals)
    {
        level.onFieldMade.Bind(board =>
        {
            Shuffle shuffle = board.Get<Shuffle>()!;
            shuffle.onShuffleStart.Bind(() => level.Shuffle = booster.Shuffle = true);
            shuffle.onShuffleFinish.Bind(() => level.Shuffle = booster.Shuffle = false);

            Controller input = board.GetBelow<Controller>()!;
            input.onStarted.Bind(left.Refresh);
            input.onSwapQueued.Bind(left.Refresh);
            input.onSwapBegin.Bind(swap =>
            {
                if (swap.success) goals.Count(Moves);
            });
        });
        level.onSwapped.Bind(left.Refresh);
        level.onFieldEnded.Bind(left.Refresh);
        level.onGoal.Bind(goals.Expect);
        level.onCleared.Bind(tile => goals.Count(tile.Key));
        level.onFieldStarted.Bind(() =>
        {
            FramePerSeconds.Instance?.TargetFrameRate = FrameRate;
            goals.Clear();
        });
        level.onFieldEnded.Bind(Options.UpdateFPS);
    }
}
