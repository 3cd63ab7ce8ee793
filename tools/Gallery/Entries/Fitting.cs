using Brix;
using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;

namespace Gallery.Entries;

/// <summary>
/// Widgets that fit themselves or their content: to a text, to a width, to a picture, to a place in a list.
/// </summary>
public sealed class Fitting : IEntry
{
    private static readonly string[] words = ["네!", "모험에서 얻는 골드가 늘어나요.", "모험에서 얻는 골드가 늘어나요. 영지의 대장간을 올리면 더 커져요."];
    private static readonly string[] icons = ["gold", "gem", "weapon_moon", "cloak_night"];

    public string Name => "fitting";

    public void Build(SceneObject canvas) => Panel(
        Heading("글에 맞는 틀"), Speech(),
        Heading("자리에 맞는 글"), Cut(),
        Heading("너비에 맞는 칸"), Grid(),
        Heading("움직이는 막대"), Moving(),
        Heading("틀에 맞는 그림, 이름으로 찾는 그림"), Line(Look.Space.Gap, Covering(), Named()),
        Heading("목록의 자리"), List())
        .Width(900).Pin(.5f, .5f).Fitted(width: false).Under(canvas);

    private static SceneObject Speech()
    {
        SceneObject text = Body("").Center().Pin(.5f, .5f), frame = Box(Look.Color.Well).Holding(text).Pin(.5f, .5f);
        TextMargins margins = frame.Add<TextMargins>(t =>
        {
            t.target = frame.Rect;
            t.textMesh = text.Get<Label>();
            t.marging = new(60, 30);
            t.minSize = new(200, 80);
            t.maxWidth = 620;
        });
        margins.Text = words[0];
        return Line(Look.Space.Gap,
            Layers(frame).Height(130).GrowX(),
            Secondary("다음", () => margins.Text = After(words, margins.Text)));
    }

    private static SceneObject Cut()
    {
        SceneObject place = SceneObject.Loose("Cut", rect: true).Cover(new(20, 16));
        place.Add<TextBehaviour>(t =>
        {
            t.Text = words[2] + words[1];
            t.Style = Letters.Style(TextKind.Body);
            t.Color = Look.Color.TextMain;
            t.option = TextBehaviour.Option.Ellipsis;
        });
        return Well(place).Height(76);
    }

    private static SceneObject Grid()
    {
        SceneObject grid =
            Cells(5, 70, 12, [.. Enumerable.Range(1, 5).Select(i => Well(Body($"{i}").Center().GrowX()))])
                .Get(out GridLayout layout);
        layout.Stretch = false;
        layout.Cell = new(300, 120);
        grid.Add<DynamicCellSize>(d =>
            d.setting = DynamicCellSize.Setting.FitMin | DynamicCellSize.Setting.PreserveAspect);
        return grid;
    }

    private static SceneObject Moving()
    {
        SceneObject filling = Box(Look.Color.Gold).Size(0, 28).Pin(0, .5f);
        ProgressAnimation bar = filling.Add<ProgressAnimation>(p =>
        {
            p.start = .2f;
            p.width = 640;
            p.flag = ProgressAnimation.Flag.Forward;
            p.wait = .2f;
        });
        return Line(Look.Space.Gap,
            Layers(filling).Height(28).GrowX(),
            Secondary("채우기", () => bar.Value = bar.Value < .95f ? bar.Value + .4f : .1f));
    }

    private static SceneObject Covering()
    {
        SceneObject picture = Icon("look/title/logo_ko").Pin(.5f, .5f), frame = Well(picture).Size(300, 180);
        picture.Add<AspectRatioFitterFit>(f =>
        {
            f.Mode = AspectMode.EnvelopeParent;
            f.autoRatio = true;
        });
        frame.Add<ClipArea>();
        return frame;
    }

    private static SceneObject Named()
    {
        const string Atlas = "Atlas/Icon";
        Loadables.Add(Atlas, () => new SpriteAtlas("look/icons"));
        SpriteAtlasLoader atlases = new() { spriteAtlas = [new("Icon", Atlas)] };
        atlases.Initialize();
        SceneObject picture = Icon(icons[0], 140);
        SpriteSerialize sprite = picture.Add<SpriteSerialize>(s =>
            s.colors.AddRange([Color.White, Look.Clay("plum").Light]));
        return Line(Look.Space.Gap, picture, Secondary("다음", Next), Switch(false, on => sprite.ToggleColor01 = on));

        void Next()
        {
            if (!atlases.IsLoaded) BehaviourManager.AddCoroutine(atlases.LoadAtlasAsync(null));
            sprite.Sprite = $"Assets/Icon/{After(icons, Path.GetFileNameWithoutExtension(sprite.Sprite))}.png";
        }
    }

    private static SceneObject List()
    {
        SceneObject[] rows = [.. Enumerable.Range(1, 20).Select(i => Row(Body($"{i}번째 줄")))];
        SceneObject list = Scroll(8, rows).Height(240);
        ScrollRectPosition position = list.Add<ScrollRectPosition>();
        return Column(Look.Space.Gap, list,
            Line(Look.Space.Gap,
                [
                    .. new[] { 1, 8, 20 }.Select(i =>
                        Secondary($"{i}", () => position.SetTopPosition(rows[i - 1].Rect!)).GrowX()),
                ]));
    }

    private static string After(string[] all, string now) => all[(Array.IndexOf(all, now) + 1) % all.Length];
}
