namespace Brix;

public sealed partial class Reward
{
    /// <summary>
    /// What rules changed in the player's document, under a title. It keeps copies: the rules' own trees go on
    /// changing.
    /// </summary>
    public readonly struct Result(string title, string method, DictionaryObject origin, DictionaryObject result)
    {
        public Result(MethodResult call, string title)
            : this(title, call.method, call.Origin.Dictionary("User", true), call.Update.Dictionary("User", true)) { }

        public string? title { get; init; } = title;
        public string? method { get; } = method;
        public DictionaryObject? origin { get; } = Gains.Completed(origin, result);
        public DictionaryObject? result { get; } = result.CloneInChildren();

        public IEnumerable<Gain> Rows => result is null ? [] : Gains.Between(origin!, result);

        /// <summary>Whether there is anything to list.</summary>
        public bool CheckItem => result is not null && result.Any(Gains.IsShown) && Rows.Any();
    }
}
