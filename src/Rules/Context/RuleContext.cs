/*
 * Gives a rule its documents, request data, time and random numbers for one call, and undoes the
 * call if it throws. Run sets the fields, calls the rule with this object and, on an exception,
 * restores documents and scratch texts before passing it on. A derived class supplies tables,
 * login time and the scratch store, and may override the services that here do nothing or give
 * fixed answers. The fields belong to a single call, so one instance can't run two at once.
 */
using System.Collections;

namespace Brix.Server;

/// <summary>
/// The part of the rule context that device and server share. <see cref="Run"/> makes one call: a rule that fails
/// leaves documents and scratch texts as they were.
/// </summary>
public abstract class RuleContext : ISocket
{
    private const int LongestText = 256;

    private DictionaryTracer changes;
    private SeededRandom random = new(0);
    private object? packet;
    /// <summary>
    /// The text each key had before this call first set it; null means the key was absent.
    /// </summary>
    private Dictionary<string, string?>? scratchBefore;

    /// <summary>The change set over "User" and "Letterbox" of the running or last call.</summary>
    public DictionaryTracer Changes => changes;

    public long Epoch { get; private set; }

    public long Seed { get; private set; }

    public abstract long AccessTime { get; }

    /// <summary>The texts kept for this account between calls.</summary>
    protected abstract IDictionary<string, string> Scratch { get; }

    public DictionaryTracer User => changes.Dictionary("User", true);

    public DictionaryTracer Letterbox => changes.Dictionary("Letterbox", true);

    /// <summary>Runs a rule over the live documents. The request data must be what a JSON reader gives.</summary>
    public object? Run(
        Rule rule, DictionaryObject user, DictionaryObject letterbox, long epoch, long seed, object? request)
    {
        changes = new DictionaryTracer(new DictionaryObject { ["User"] = user, ["Letterbox"] = letterbox });
        Epoch = epoch;
        Seed = seed;
        packet = request;
        scratchBefore = null;
        // A new stream for each call, made from its seed and time, so draws of earlier calls don't
        // shift it.
        random = SeededRandom.ForCall((int)seed, epoch);
        using DataRollback rollback = DataRollback.Begin();
        try
        {
            return rule(this);
        }
        catch
        {
            // Besides restoring the documents, this empties the change set, so that Changes can't
            // show what a failed call had done.
            rollback.Restore();
            changes = default;
            RestoreScratch();
            throw;
        }
        finally
        {
            // Epoch and Seed stay readable after the call, the request doesn't.
            packet = null;
        }
    }

    public abstract DictionaryReader Table(string name);

    public string TempGet(string key) => Scratch.TryGetValue(key, out string? value) ? value : "";

    /// <summary>
    /// TryAdd keeps only the first earlier text: when a is replaced by b and then c, a failure
    /// brings back a, not b.
    /// </summary>
    public void TempSet(string key, string? value)
    {
        (scratchBefore ??= []).TryAdd(key, Scratch.TryGetValue(key, out string? before) ? before : null);
        Keep(key, value);
    }

    /// <summary>
    /// The arms are tried in order, so length is checked before a value of the right type is
    /// returned. The conversions let a long 5 be read as uint or double, while -1 read as uint
    /// throws InvalidDataException. Missing data is accepted only when T is object.
    /// </summary>
    public T Packet<T>() => packet switch
    {
        T when !IsShort(packet) => throw new Hack("요청의 글이 너무 깁니다."),
        T value => value,
        null when typeof(T) == typeof(object) => default!,
        long number when typeof(T) == typeof(uint) && number is >= 0 and <= uint.MaxValue => (T)(object)(uint)number,
        uint number when typeof(T) == typeof(long) => (T)(object)(long)number,
        long number when typeof(T) == typeof(double) => (T)(object)(double)number,
        _ => throw new InvalidDataException(
            $"The request holds {Describe(packet)}, but the rule reads {typeof(T).Name}."),
    };

    /// <summary>
    /// A creation time later than the request gives 0.
    /// </summary>
    public long TotalLocalDays =>
        Math.Max(0,
            SocketExtention.LocalTotalDays(this, Epoch) - SocketExtention.LocalTotalDays(
                this, User.Long("Generation", 0)));

    public int Random(int minInclusive, int maxExclusive) => random.Next(minInclusive, maxExclusive);

    public double RandomDouble() => random.NextDouble();

    public virtual void DebugLog(string message) { }

    public virtual void UpdateRangking(long score, string info) { }

    public virtual DictionaryObject Inapp(DictionaryObject packet) => [];

    public virtual CouponResult Coupon(string coupon) => CouponResult.None;

    public virtual bool Archive(string id, string key, string json, long time, bool verify) => true;

    public virtual bool ArchiveExists(string id, string key) => false;

    /// <summary>
    /// The answer true makes the Account rule write the link to the user document.
    /// </summary>
    public virtual bool Account(string platform, string id) => true;

    public virtual bool IsDevelopment => false;

    public virtual void UpdateArenaRangking(long id, long score, string info) { }

    public virtual void StartArenaSeason(long epoch) { }

    private void RestoreScratch()
    {
        foreach ((string key, string? value) in scratchBefore ?? []) Keep(key, value);
    }

    private void Keep(string key, string? value)
    {
        if (value is null) Scratch.Remove(key);
        else Scratch[key] = value;
    }

    /// <summary>Whatever a rule reads it may store. A store's receipt is only checked, and may be long.</summary>
    private static bool IsShort(object? value) => value switch
    {
        string text => text.Length <= LongestText,
        ListObject list => list.All(IsShort),
        DictionaryObject node =>
            node.All(entry => IsShort(entry.Key) && (entry.Key == "Receipt" || IsShort(entry.Value))),
        _ => true,
    };

    /// <summary>
    /// Names the kind of value but not its content, which keeps request text out of the message.
    /// Strings are enumerable too, so the list arm excludes them.
    /// </summary>
    private static string Describe(object? value) => value switch
    {
        null => "nothing",
        DictionaryObject => "a dictionary",
        IEnumerable and not string => "a list",
        _ => value.GetType().Name,
    };
}
