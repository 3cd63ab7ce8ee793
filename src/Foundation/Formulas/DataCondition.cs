namespace Brix;

/// <summary>
/// A yes or no about the data tree: a path, a test and, for tests that compare, a literal or a second path.
/// Written as "User/LV >= 10"; a literal begins with a digit or a single quote.
/// </summary>
public sealed partial class DataCondition : IEquatable<DataCondition>
{
    public enum IF
    {
        True, False, Exists, NotExists, Equal, NotEqual, Greater, GreaterEqual, Less, LessEqual, Contains, NotContains,
    }

    public static readonly string[] IfStrings =
        ["True", "False", "Exist", "! Exist", "==", "!=", ">", ">=", "<", "<=", "∋", "!∋"];

    private readonly IF @if;
    private DataReference desData;
    private DataReference srcData;
    private string? srcValue;
    private object? src;
    private object? des;

    /// <param name="des">The path of the tested value.</param>
    /// <param name="src">The path of the operand, empty when it is a literal.</param>
    public DataCondition(string des, IF @if, string src, string? value)
    {
        desData = DataReference.Parse(des);
        this.@if = @if;
        srcData = DataReference.Parse(src);
        srcValue = value;
        this.des = desData.Value;
        if (Compares && srcData.IsEmpty) this.src = CaclSrcValue();
    }

    public bool IsValid => !desData.IsEmpty;
    public DataReference DesData => desData;
    public DataReference SrcData => srcData;
    public IF If => @if;

    /// <summary>The literal as it was written, empty when there is none.</summary>
    public string SrcText => srcValue ?? "";

    /// <summary>The answer for the data as it is now.</summary>
    public bool True
    {
        get
        {
            object? value = desData.Value;
            return @if switch
            {
                IF.True => value is true,
                IF.False => value is not true,
                IF.Exists => value is not null,
                IF.NotExists => value is null,
                IF.Equal => CompareTo(value, SrcValue) == 0,
                IF.NotEqual => CompareTo(value, SrcValue) != 0,
                IF.Greater => CompareTo(value, SrcValue) > 0,
                IF.GreaterEqual => CompareTo(value, SrcValue) >= 0,
                IF.Less => CompareTo(value, SrcValue) < 0,
                IF.LessEqual => CompareTo(value, SrcValue) <= 0,
                IF.Contains => Contains(value, SrcValue),
                IF.NotContains => !Contains(value, SrcValue),
                _ => false,
            };
        }
    }

    /// <summary>The operand: the value at the second path, or the literal in the kind of the tested value.</summary>
    public object? SrcValue
    {
        get
        {
            if (!Compares || srcValue is null && srcData.IsEmpty) return Compares ? src : null;
            if (!srcData.IsEmpty)
            {
                des = desData.Value;
                return srcData.Value ?? ZeroLike(des);
            }
            if (src is null || des is null)
            {
                des = desData.Value;
                src = CaclSrcValue();
            }
            return src;
        }
        set
        {
            src = value;
            srcValue = value is uint id ? $"'{id:X8}'" : value?.ToString();
        }
    }

    public IComparable? SrcNumber => SrcValue as IComparable;

    /// <summary>One that can be given a name of its own.</summary>
    public DataCondition Copy() => (DataCondition)MemberwiseClone();

    /// <summary>
    /// Puts a name in the place of a key such as "{Name}" in both paths, until <see cref="Restore"/>.
    /// </summary>
    public void Replace(string from, string to)
    {
        desData.Replace(from, to);
        srcData.Replace(from, to);
    }

    public void Restore()
    {
        desData.Restore();
        srcData.Restore();
    }

    public bool Equals(DataCondition? other) =>
        other is not null && @if == other.@if && desData.FullPath == other.desData.FullPath &&
        (!Compares || (srcData.IsEmpty ? srcValue == other.srcValue : srcData.FullPath == other.srcData.FullPath));

    public override bool Equals(object? obj) => Equals(obj as DataCondition);
    public override int GetHashCode() => HashCode.Combine(@if, desData.FullPath);

    private bool Compares => @if >= IF.Equal;
}
