using Brix.Kit;
using Engine;
using static Brix.StandInPanel;

namespace Brix;

/// <summary>
/// Stands in for a device that lets programs notify the player only when he allows it.
/// The answer is the switch in the settings, which he can turn at any time.
/// </summary>
internal sealed class LocalPermissions : IPermissions
{
    private const string Service = "알림권한";

    public string SystemDescription => "Desktop API-33";

    public bool Has(string permission) => Options.Push;

    public bool IsSettled(string permission) => Preferences.Has(permission);

    public void Ask(string permission)
    {
        SceneObject question = Parts.Heading(Say(Service, "질문")).Heavy(false).Center();
        IsReal(StandInPanel.Ask(
            Service, Parts.Column(Look.Space.Gap, question, Note(Service)), () => Keep(0),
            new(Say(Service, "허용"), () => Keep(1)), new(Say(Service, "거절"), () => Keep(0))));

        void Keep(int answer)
        {
            Preferences.Set(permission, answer);
            Options.Push = answer == 1;
            Preferences.Save();
        }
    }
}
