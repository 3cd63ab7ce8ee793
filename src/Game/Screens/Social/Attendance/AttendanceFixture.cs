namespace Brix.Q5;

/// <summary>The guide's way to the attendance begins at its side button.</summary>
internal sealed class AttendanceFixture : Fixture
{
    public override void Install(MainScreen main) => main.Control("Attendance").Dotted(AttendanceDoor.GuideDot);
}
