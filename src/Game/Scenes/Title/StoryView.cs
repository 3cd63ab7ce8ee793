using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;

namespace Brix;

/// <summary>
/// The story of the lantern, told line by line over the sleeping village. A tap goes on to the next line.
/// </summary>
internal sealed class StoryView
{
    private const string Lines = "Assets/Data/Subtitle/Opening.bytes";
    private const double Before = .6, LineTime = 3.4, Between = .3, FadeTime = .5;
    private const float LineHeight = 190, AboveSkip = 134;

    /// <summary>The line in which the lantern is swallowed.</summary>
    private const int DarkLine = 1;

    private const float RaisedLines = 580;

    private readonly Intro intro;

    public StoryView(SceneObject parent, TitlePicture picture)
    {
        Part = Layers(
            Layers().Cover().Clickable(() => Part!.Get<TimelineBehaviour>()!.NextPosition())
                .Everywhere().Named("Next").InRuns().TakenByEnter(),
            Column(Look.Space.RowPad,
                Title("").Center().Halo().Height(LineHeight).Get(out Label words),
                Small("").Center().Titled("이야기넘기기")).Padded(new(Look.Space.Edge, 0))
                .AtFoot(AboveSkip).RaisedWhenWide(RaisedLines),
            Secondary("", () => intro!.Close()).Saying("String/화면/버튼/건너뛰기").Named("Skip")
                .Pin(1, 1, -Look.Space.Edge, -Look.Space.Edge).Size(240, 92).Get(out SceneObject skip))
            .Cover().Named("Story").Hidden();
        skip.Add<BackKey>();
        Timeline timeline = Part.Add<Timeline>();
        TimelineBehaviour stretches = Part.Add<TimelineBehaviour>();
        intro = Part.Add<Intro>();
        double start = Before;
        foreach ((int number, string line) in Read().Index())
        {
            timeline.Add(start, LineTime, share =>
            {
                words.Text = line;
                picture.Light = number == DarkLine ? (float)Math.Clamp(2 - share * 4, 0, 1) : number < DarkLine ? 1 : 0;
                double time = share * LineTime;
                words.Shade =
                    Color.White.WithAlpha((float)Math.Clamp(Math.Min(time, LineTime - time) / FadeTime, 0, 1));
            });
            stretches.AddClip(new(start, LineTime));
            start += LineTime + Between;
        }
        timeline.Stopped.Bind(intro.Close);
        Part.Under(parent);
    }

    private SceneObject Part { get; }

    /// <summary>Shows the story from its beginning, until what is handed out is released.</summary>
    public BrixObject Tell()
    {
        BrixObject told = Part.Add<BrixObject>();
        told.Initialize();
        return told;
    }

    /// <summary>The texts "T0", "T1" ... in their order.</summary>
    private static IEnumerable<string> Read()
    {
        var table = Assets.Instance!.LoadData(Lines) as DictionaryObject ?? [];
        for (int i = 0; table.String($"T{i}", null) is { } line; i++) yield return line;
    }
}
