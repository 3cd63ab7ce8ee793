using Brix.Core;
using Engine;

namespace Brix;

// The rows that all passes are made of, the calendar pass too.
public sealed partial class PassSubPopup
{
    public const string General = "일반패스", Golden = "골든패스";

    /// <summary>
    /// The rows of one pass: for each a golden reward, a general one, and the mark of its step between them.
    /// </summary>
    public readonly struct Pass(string key, int count)
    {
        public PassItem[] GoldenItem { get; } = new PassItem[count];
        public PassItem[] Generaltem { get; } = new PassItem[count];
        public Progress[] Number { get; } = new Progress[count];
        public string PassKey => key;

        /// <summary>Clones a hidden blueprint for each row, and names the clone by its label.</summary>
        public static Pass Build(
            SceneObject template, string key, string product, (string Label, ListReader Rewards)[] rows)
        {
            var pass = new Pass(key, rows.Length);
            SceneObject[] made = template.InstantiateSceneObjects(rows.Length, [.. rows.Select(row => row.Label)]);
            for (int i = 0; i < rows.Length; i++)
            {
                pass.SetData(i, rows[i].Label, key, product, rows[i].Rewards,
                    made[i].Find("진행Item")!, made[i].Find("골드Item")!, made[i].Find("일반Item")!);
                made[i].Active = true;
            }
            return pass;
        }

        public void SetData(
            int i, string number, string Pass, string _ProductID, ListReader list,
            SceneObject ProgreesObj, SceneObject GoldObj, SceneObject GeneralObj)
        {
            GoldenItem[i] = Cell(GoldObj, list.List(1), golden: true);
            Generaltem[i] = Cell(GeneralObj, list.List(0), golden: false);
            Number[i] = new(ProgreesObj);
            Number[i].Text.Text = number;

            PassItem Cell(SceneObject cell, ListReader reward, bool golden) =>
                new(cell, reward, i) { IsGolden = golden, PassName = Pass, DataKey = number, ProductID = _ProductID };
        }

        /// <summary>A golden cell stays locked and dark as it was made until its track is bought.</summary>
        public void Set(int i, bool isGetReward, bool isGoldenGetReward, bool isActive, bool IsGoldenPass)
        {
            Generaltem[i].SetData(i, isGetReward, isActive, isActive);
            Number[i].Toggle.IsOn = isActive;
            Number[i].Serialize.SetColor(isActive ? 1 : 0);
            if (IsGoldenPass) GoldenItem[i].SetData(i, isGoldenGetReward, true, isActive);
        }

        /// <summary>The row of a cell; the last one for an index that has none.</summary>
        public RectTransform Get(int i, bool IsGolden) =>
            (IsGolden ? GoldenItem : Generaltem)[i >= 0 && i < count ? i : count - 1].Obj.Parent!.Rect!;
    }

    /// <summary>The mark of a row's step, lit once it is reached.</summary>
    public readonly struct Progress(SceneObject cell)
    {
        public SceneObject Obj => cell;
        public ToggleInteractable Toggle { get; } = cell.Get<ToggleInteractable>()!;
        public Label Text { get; } = cell.Find("Text")!.Get<Label>()!;
        public SpriteSerialize Serialize { get; } = cell.Find("Frame")!.Get<SpriteSerialize>()!;
    }
}
