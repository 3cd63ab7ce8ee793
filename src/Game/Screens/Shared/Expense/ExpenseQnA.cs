using Brix.Kit;
using Engine;

namespace Brix;

/// <summary>
/// The one question before something that costs: the caller writes the price on the first button, then shows it.
/// </summary>
public sealed class ExpenseQnA : PopupWindow
{
    public static ExpenseQnA? Instance { get => field.OrNull(); private set; }

    /// <summary>Each is a button with a price.</summary>
    public List<ItemFixed> buttons { get; init; } = [];
    public SceneEvent<string> onTitle { get; } = new();
    public SceneEvent<string> onText { get; } = new();

    /// <summary>Asks one of the questions of "String/비용질문" for a price in jewels. Who has too few is told so.</summary>
    /// <param name="returned">A line on what whoever pays gets back.</param>
    public static void Ask(string question, long jewels, Action paid, string? returned = null)
    {
        ExpenseQnA popup = Instance
            ?? throw new InvalidOperationException("The cost question belongs to the game scene.");
        popup.buttons[0].price!.Text = $"{jewels:N0}";
        string text = Words.Of($"비용질문/{question}/글");
        if (returned is not null) text += "\n" + returned.Colored(Look.Color.GoldText);
        popup.Show(Words.Of($"비용질문/{question}/제목"), text, () =>
        {
            if (Player.User.Long("보석") < jewels) Toast.Refuse(Words.Of("설명/보석부족"));
            else paid();
        });
    }

    /// <summary>
    /// Makes it the shared one. The scene calls this for a popup that starts hidden, and so is not created yet.
    /// </summary>
    public void Register() => Instance = this;

    /// <param name="callbacks">One for each button, from the first.</param>
    public void Show(string title, string text, params ReadOnlySpan<Action> callbacks)
    {
        onTitle.Raise(title);
        onText.Raise(text);
        // It may still be on its way out with the last question's answers.
        Forget();
        Popup = true;
        for (int i = 0; i < callbacks.Length; i++) buttons[i].Object.Get<Button>()!.Clicked.Add(callbacks[i]);
    }

    protected override void OnCreated()
    {
        if (Instance == this) return;
        Register();
        Object.Active = false;
    }

    protected override void OnDisabled()
    {
        Forget();
        base.OnDisabled();
    }

    protected override void OnDestroyed()
    {
        if (Instance == this) Instance = null;
    }

    internal static void Reset() => Instance = null;

    private void Forget()
    {
        foreach (ItemFixed button in buttons) button.Object.Get<Button>()?.Clicked.ClearAdded();
    }
}
