using System.Globalization;
using Engine;

namespace Brix;

public sealed partial class DataSerialize
{
    [Flags]
    public enum SerializeFlag { 데이터_변경감지 = 1, 언어_변경감지 = 2 }

    /// <summary>What is done to a value before it is shown, in this order.</summary>
    [Flags]
    public enum DataFlag
    {
        EmptyToZero = 1,
        /// <summary>A short number with its unit letter; the last step.</summary>
        CastNumberUnit = 2,
        OnePlus = 4,
        /// <summary>Comes before <see cref="OnePlus"/>.</summary>
        ParseInt = 8,
        FloatToPercent = 256,
        FloatToPercent0 = 512,
        FloatToPercent1 = 1024,
        FloatToPercent2 = 2048,
        FloatToPercent3 = 4096,
    }

    public const DataFlag FloatToPercents =
        DataFlag.FloatToPercent | DataFlag.FloatToPercent0 | DataFlag.FloatToPercent1
            | DataFlag.FloatToPercent2 | DataFlag.FloatToPercent3;

    /// <summary>A value of the data tree shown as text.</summary>
    public sealed class DataString(string path, DataFlag flag = 0)
    {
        // Not read-only: the reference changes when its keys are replaced.
        internal DataReference data = DataReference.Parse(path);

        public DataFlag flag { get; } = flag;
        public SceneEvent<string> onSerialize { get; } = new();

        public int MaxDecimalPoint =>
            flag.HasFlag(DataFlag.FloatToPercent3) ? 3
            : flag.HasFlag(DataFlag.FloatToPercent2) ? 2
            : flag.HasFlag(DataFlag.FloatToPercent1) ? 1
            : flag.HasFlag(DataFlag.FloatToPercent0) ? 0 : 10;

        public object? Value
        {
            get
            {
                object? value = data.Value;
                if (flag == 0) return value;
                if (flag.HasFlag(DataFlag.EmptyToZero)) value ??= 0;
                if (flag.HasFlag(DataFlag.ParseInt) && value is string text) value = Core.Utility.TryParse(text, 0);
                if (flag.HasFlag(DataFlag.OnePlus)) value = INumerics.Add(value as IComparable, 1);
                if ((flag & FloatToPercents) != 0)
                {
                    if (value is float single) return MiniMath.ToPercentString(single, MaxDecimalPoint);
                    if (value is double real) return MiniMath.ToPercentString(real, MaxDecimalPoint);
                }
                return flag.HasFlag(DataFlag.CastNumberUnit) ? NumberUnit.FromNumeric(value as IComparable) : value;
            }
        }
    }

    /// <summary>Several entries in one text, whose {0}, {1} ... are their positions.</summary>
    public sealed class FormatString(string format)
    {
        private object?[]? array;

        public string format { get; } = format;
        public SceneEvent<string> onSerialize { get; } = new();

        /// <summary>The positions of the entries that the format shows.</summary>
        public int[] ReferenceIndexs => field ??= FindReferences(format);

        public void Initialize(object?[] array) => this.array = array;
        public void Release() => array = null;

        public void AddAction(Action<object?>[] actions, object?[] array)
        {
            Initialize(array);
            foreach (int index in ReferenceIndexs) actions[index] += OnSerialize;
        }

        public void OnSerialize(object? update) =>
            onSerialize.Raise(string.Format(CultureInfo.CurrentCulture, format, array!));

        private static int[] FindReferences(string format)
        {
            List<int> found = [];
            for (int open = format.IndexOf('{'); open >= 0; open = format.IndexOf('{', open + 1))
            {
                int end = format.AsSpan(open + 1).IndexOfAny(':', '}');
                ReadOnlySpan<char> item = format.AsSpan(open + 1, Math.Max(end, 0));
                if (int.TryParse(item, NumberStyles.None, CultureInfo.InvariantCulture, out int index)
                    && !found.Contains(index))
                    found.Add(index);
            }
            return [.. found];
        }
    }

    /// <summary>Several entries in one text, whose format is a value of the data tree itself.</summary>
    /// <param name="format">The position of the entry that holds it.</param>
    /// <param name="args">The positions of the entries for its {0}, {1} ...</param>
    public sealed class FormatData(int format, params int[] args)
    {
        private object?[]? array;
        private object?[] argsTemp = [];

        public SceneEvent<string> onSerialize { get; } = new();

        public void Initialize(object?[] array)
        {
            this.array = array;
            argsTemp = new object?[args.Length];
        }
        public void Release()
        {
            array = null;
            argsTemp = [];
        }

        public void AddAction(Action<object?>[] actions, object?[] array)
        {
            Initialize(array);
            actions[format] += OnSerialize;
            foreach (int index in args) actions[index] += OnSerialize;
        }

        public void OnSerialize(object? update)
        {
            for (int i = 0; i < args.Length; i++) argsTemp[i] = array![args[i]];
            onSerialize.Raise(string.Format(CultureInfo.CurrentCulture, array![format]?.ToString() ?? "", argsTemp));
        }
    }
}
