/*
 * Checks how ApplicationBehaviour answers the back key, a change of language and a request for a
 * review. The constructor puts a two-language Setup into "ko" before each test, and xUnit builds a
 * new instance per test, so both the setup and the calls list start fresh. Make, MakeDialog and
 * Store bind callbacks that write into calls, and the tests compare that list in order.
 */
using Brix;
using Engine;

namespace Framework.Tests.StartUp;

public sealed class ApplicationBehaviourTests : FrameworkTest
{
    private readonly List<string> calls = [];
    private readonly Setup setup = new() { Languages = [new("ko", "한국어"), new("en", "English")] };

    public ApplicationBehaviourTests()
    {
        MakePump();
        setup.Initialize();
        setup.CurrentISO = "ko";
    }

    [Fact]
    public void The_back_key_asks_whether_to_quit()
    {
        MakeDialog();
        Make(ApplicationBehaviour.Flags.QuitToBackkey);
        Frame();
        Back();
        Assert.Equal(["Quit?"], calls);
        Assert.Equal(DialogFlag.Close | DialogFlag.Yes | DialogFlag.No, DialogWindow.Instance!.Flag);
        Assert.False(SceneLoop.Current.Ending);
        DialogWindow.Instance.OnYes();
        Assert.True(SceneLoop.Current.Ending);
    }

    [Fact]
    public void The_back_key_does_nothing_without_the_flag_or_beside_a_back_button()
    {
        MakeDialog();
        ApplicationBehaviour plain = Make(0);
        Frame();
        Assert.False(plain.Enabled);
        Back();

        Make(ApplicationBehaviour.Flags.QuitToBackkey);
        // A BackKey on a button in the scene takes precedence, so no question appears although the
        // flag is set.
        SceneObject button = new("Close", rect: true);
        button.Add<Button>();
        button.Add<BackKey>();
        Frame();
        Back();
        Assert.Empty(calls);
    }

    [Fact]
    public void Scenes_react_to_the_language()
    {
        // The current language is "ko", which stands at index 1 and again at 2. The expected "ko
        // 1" shows that the first match alone is raised.
        ApplicationBehaviour application = Make(0, "en", "ko", "ko");
        application.onChangeLanguge.Bind(() => calls.Add("changed"));
        Frame();
        Assert.Equal(["ko 1"], calls);
        setup.CurrentISO = "en";
        // Once destroyed, the behaviour must have let go of the setup, or the return to "ko" would
        // add another entry.
        application.Object.DestroyNow();
        setup.CurrentISO = "ko";
        Assert.Equal(["ko 1", "changed"], calls);
    }

    [Theory]
    [InlineData(ReviewError.NoError, "asked", "launched 7")]
    [InlineData(ReviewError.Failed, "asked")]
    public void A_review_is_launched_when_the_store_allows_it(ReviewError answer, params string[] expected)
    {
        DeviceServices.Reviews = new Store(answer, calls);
        Make(0).OnOpenReview();
        Assert.Equal(expected, calls);
        // The log is the same for both answers, because the result is logged whether or not a
        // launch follows.
        Assert.Equal(["인앱리뷰 호출", "Review ", $"Error :{answer}"], TakeLog());
    }

    private sealed class Store(ReviewError error, List<string> calls) : IReviewService
    {
        public void Request(Action<ReviewError, object?> answer)
        {
            calls.Add("asked");
            // The answer comes before Request returns, so calls is complete as soon as
            // OnOpenReview is back.
            answer(error, 7);
        }

        public void Launch(object? review) => calls.Add($"launched {review}");
    }

    private ApplicationBehaviour Make(ApplicationBehaviour.Flags flags, params string[] languages) =>
        new SceneObject("Application").Add<ApplicationBehaviour>(a =>
        {
            a.flags = flags;
            foreach ((int i, string iso) in languages.Index())
            {
                SceneEvent current = new();
                // The index keeps entries of the same language apart in calls.
                current.Bind(() => calls.Add($"{iso} {i}"));
                a.languages.Add(new(iso, current));
            }
        });

    private void MakeDialog()
    {
        SceneObject dialog = new("Dialog");
        SceneObject Button(string name) => new(name, dialog);
        dialog.Add(new DialogWindow
        {
            closeButton = Button("Close"),
            confirmButton = Button("Confirm"),
            yesButton = Button("Yes"),
            noButton = Button("No"),
        }, d => d.onMessage.Bind(calls.Add));
    }

    /// <summary>
    /// Press and release get a frame each, so a second Back counts as a new press.
    /// </summary>
    private static void Back()
    {
        Input.Feed(new(InputKind.KeyDown, Key: Key.Escape));
        Frame();
        Input.Feed(new(InputKind.KeyUp, Key: Key.Escape));
        Frame();
    }
}
