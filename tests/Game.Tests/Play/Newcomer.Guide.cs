using Brix;
using Brix.Server;
using Engine;

namespace Game.Tests.Play;

// The guide bar and its cursor.
internal sealed partial class Newcomer
{
    private static NotifyMissions Guide => NotifyMissions.Instance!;

    private static Selectable? Pointed => (Guide.Pointed
        ?? Engine.Scenes.Roots.SelectMany(root => root.GetAllBelow<SelectableEvent>()).FirstOrDefault()?.Object.Parent)
        ?.Get<Selectable>();

    private bool FollowGuide()
    {
        const double looking = 2.2;
        if (Guide.Cleared) return fingers.Tap("Guide");
        // Stages and monsters come by themselves.
        if (GuideRoutes.For(Guide.condition!) is { Entrance: null } || !IsOnStage) return false;
        if (GuideRoutes.For(Guide.condition!) is { Door: "Promotion" } && !Dares(BlackboardNet.Map.Promotion))
            return false;
        string mission = $"Mission {User.Int("미션진행")}";
        int tries = attempts.GetValueOrDefault(mission) + 1;
        if (!IsDue(mission, Math.Min(tries * Often, AfterFailure)) || !fingers.Tap("Guide")) return false;
        attempts[mission] = tries;

        diary.WriteLine($"Guide {User.Int("미션진행")}: {Guide.text.Text} {Guide.progress.Text}");
        while (!Guide.Cleared && fingers.WaitFor(() => Pointed is not null, looking) && FollowCursor(Pointed!))
            fingers.PutAway();
        if (!Guide.Cleared && tries % 3 == 1 && Doors.IsOpen("Fiefdom")) SaveGold();
        FinishWhatWasBegun();
        return true;
    }

    private void SaveGold() => notBefore["Char/Enhance"] = Clock.RealTime + Seldom;

    private bool FollowCursor(Selectable control)
    {
        bool pressed = fingers.Press(control,
            control.Object.Get<PointerDownEvent>() is null ? null : () => !Guide.Cleared);
        diary.WriteLine(
            $"  {(pressed ? "pressed" : "can't press")} {control.Object.Parent!.Name}/{control.Object.Name}");
        if (pressed && control.Object.Name == "Enter") Watch();
        return pressed;
    }

    /// <summary>The cursor leaves him with screens that explain themselves.</summary>
    private void FinishWhatWasBegun()
    {
        if (Doors.IsOpen("Board")) MakeMoves();
        else if (Doors.IsOpen("Chest")) fingers.WaitFor(() => Guide.Cleared || User.Long("보물상자") == 0, 30);
        else if (Doors.IsOpen("Summon")) Summon();
        else if (Doors.IsOpen("BuildingUpgrade")) fingers.Tap("BuildingUpgrade/Confirm");
        else if (Doors.IsOpen("PromotionInfo") && fingers.Tap("PromotionInfo/Enter")) Watch();
        else if (StandInPanel.IsOpen && fingers.Tap("StandIn/Field"))
        {
            SteppedGame.Type("새내기");
            fingers.Tap("StandIn/로그인");
        }
    }
}
