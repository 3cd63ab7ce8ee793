/*
 * Checks two helpers shared across a scene: HideCanvas, which counts requests to hide, and
 * KeyAction, which runs actions by name on the enabled global owners. Results are read from the
 * state of the hidden object and from a list of owner and action names.
 */
using Brix;
using Engine;

namespace Framework.Tests.Utilities;

public class UtilityTests : FrameworkTest
{
    public UtilityTests() => MakePump();

    [Fact]
    public void The_interface_stays_hidden_until_the_last_wants_it_back()
    {
        SceneObject item = new("Item");
        HideCanvas hide = new SceneObject("Hide").Add<HideCanvas>(h => h.sceneObjects.Add(item));
        hide.Hide();
        hide.Hide();
        // Two calls to Hide need two to Show, so the first leaves the item hidden.
        hide.Show();
        Assert.False(item.Active);
        HideCanvas.Instance!.Show();
        Assert.True(item.Active);
    }

    [Fact]
    public void Global_actions_of_one_name_all_run_while_enabled()
    {
        List<string> calls = [];
        KeyAction first = Actions("a", "reward", "rewardDaily"), second = Actions("b", "reward");
        KeyAction.Do("reward");
        first.Enabled = false;
        KeyAction.Do("reward");
        // The call goes straight to the component, so it works while disabled. The given text
        // begins with "reward", the first entry, so that one runs and not "rewardDaily".
        first.ActionStartWith("rewardDaily");
        second.Enabled = false;
        KeyAction.Do("reward");
        Assert.Equal(["a reward", "b reward", "b reward", "a reward"], calls);
        // Disabled components must leave the static registry, which is why the last Do found
        // nobody.
        Assert.Empty(KeyAction.KeyActions);

        KeyAction Actions(string owner, params string[] names) => new SceneObject(owner).Add<KeyAction>(k =>
        {
            k.global = true;
            foreach (string name in names)
            {
                SceneEvent action = new();
                action.Bind(() => calls.Add($"{owner} {name}"));
                k.keyActions.Add(new(name, action));
            }
        });
    }
}
