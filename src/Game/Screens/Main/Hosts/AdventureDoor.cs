using Brix.Server;
using Engine;
using static Brix.Kit.Parts;

namespace Brix;

/// <summary>
/// The sheet whose pages lead to the fields. It opens only on a stage: elsewhere the player could spend what his fight
/// still costs.
/// </summary>
internal sealed class AdventureDoor() : Door("Adventure", DoorKind.Tall)
{
    public override bool FollowsLanguage => true;

    public override string? Refusal =>
        Q5.Field.Instance is { IsCratedScene: true, FieldMap: not BlackboardNet.Map.Stage }
            ? Words.Of("설명/진행중_맵_오픈불가")
            : null;

    /// <summary>
    /// Leaves the sheet for a field, by its id. Beside another stage a wide window keeps it open. The fight for that
    /// very field goes on.
    /// </summary>
    public static void Enter(string field)
    {
        if (!MainScreen.IsWide || BlackboardNet.FieldMap(field) != BlackboardNet.Map.Stage) Doors.Leave("Adventure");
        if (WorldScene.Flow is not { Now: StageFlow.Phase.Fight } flow || flow.Destination != field)
            Game.Instance!.EntryField(field);
        else if (MainScreen.IsWide) Toast.Show(Words.Of("모험/싸우는중"));
    }

    public override SceneObject Build() => Sheet(
        Head("").Saying("String/화면/탭/모험"),
        Pages.Of(this));
}
