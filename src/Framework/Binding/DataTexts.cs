using Brix.Kit;
using Engine;

namespace Brix;

/// <summary>Ties texts of the kit to the data tree.</summary>
public static class DataTexts
{
    private const DataSerialize.SerializeFlag Always =
        DataSerialize.SerializeFlag.데이터_변경감지 | DataSerialize.SerializeFlag.언어_변경감지;

    /// <summary>The part's text is the value at a path such as "User/LV", whatever it becomes.</summary>
    public static SceneObject Showing(this SceneObject part, string path, DataSerialize.DataFlag flag = 0)
    {
        part.Get(out Label label);
        DataSerialize.DataString entry = new(path, flag);
        entry.onSerialize.Bind(text => label.Text = text);
        label.Object.Add<DataSerialize>(d =>
        {
            d.flag = Always;
            d.data.Add(entry);
        });
        return part;
    }

    /// <summary>The part's text is a format such as "{0} / {1}" with the values at the paths.</summary>
    public static SceneObject Showing(
        this SceneObject part, string format, params ReadOnlySpan<DataSerialize.DataString> entries)
    {
        part.Get(out Label label);
        DataSerialize.FormatString text = new(format);
        text.onSerialize.Bind(written => label.Text = written);
        DataSerialize.DataString[] shown = [.. entries];
        label.Object.Add<DataSerialize>(d =>
        {
            d.flag = Always;
            d.data.AddRange(shown);
            d.formatStrings.Add(text);
        });
        return part;
    }

    /// <summary>The part's text is the number at a path such as "User/골드", and counts to whatever it becomes.</summary>
    public static SceneObject Counting(this SceneObject part, string path, string format = "{0:N0}")
    {
        part.Get(out Label label);
        DataSerialize.DataString entry = new(path);
        label.Object.Add<DataSerialize>(d =>
        {
            d.flag = Always;
            d.data.Add(entry);
        });
        CountUp count = label.Object.Add<CountUp>(c => c.Format = format);
        entry.onSerialize.Bind(_ => count.Value = entry.Value as IComparable);
        return part;
    }
}
