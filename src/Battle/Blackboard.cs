namespace Brix.IdleGame;

/// <summary>What all of a battle shares: who stands on the field, and what the last hit has changed.</summary>
public static partial class Blackboard
{
    /// <summary>From now on hits remember which of their chances came true.</summary>
    public static void Initialize()
    {
        DataExpression.onRoleResult -= OnRoleresult;
        DataExpression.onRoleResult += OnRoleresult;
    }

    public static void OnRoleresult(string key, bool cri)
    {
        if (cri) Interaction.SuccessRoles.Add(key);
    }

    internal static void Reset()
    {
        DataExpression.onRoleResult -= OnRoleresult;
        Interaction.Clear();
        Interaction.Last.Clear();
        Field.Reset();
    }
}
