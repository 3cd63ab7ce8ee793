using Engine;

namespace Brix;

public sealed partial class DialogWindow
{
    private Routine? countdown;

    /// <summary>
    /// Keeps the yes button shut for some seconds of real time, which it counts down behind its text.
    /// </summary>
    public void CountdownYes(double seconds, string text)
    {
        Button button = yesButton.Get<Button>()
            ?? throw new InvalidOperationException(
                $"{yesButton.Path} is the yes button and needs a Button to count down.");
        Label? label = yesButton.GetBelow<Label>(inactive: true);
        button.Interactable = false;
        countdown = Run(Coundown(label, text, seconds, End));
        onClose.AddOnce(End);

        void End()
        {
            button.Interactable = true;
            Stop(countdown);
            countdown = null;
            if (label.Alive()) label.Text = text;
        }
    }

    private static IEnumerator<Wait?> Coundown(Label? label, string text, double seconds, Action end)
    {
        double start = Clock.RealTime, shown = -1;
        for (double left = seconds; left >= 0; left = seconds - (Clock.RealTime - start))
        {
            int whole = Mathd.CeilToInt(left);
            if (whole != shown && label.Alive()) label.Text = $"{text}({whole})";
            shown = whole;
            yield return null;
        }
        end();
    }
}
