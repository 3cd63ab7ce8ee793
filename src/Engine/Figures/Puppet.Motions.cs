namespace Engine;

public sealed partial class Puppet
{
    /// <summary>The seconds within which one clip takes over from another.</summary>
    public const float Blend = BlendTime;

    private bool driven; // a player keeps the time, until the next own play

    /// <summary>
    /// The clips in their skeleton's order, for a <see cref="MotionPlayer"/>.
    /// The player keeps the time and raises the moments.
    /// </summary>
    public IEnumerable<Motion> Motions()
    {
        foreach (string name in skeleton.Order)
        {
            if (Find(name) is not { } clip) continue;
            yield return new(
                name, clip.Length * Data.Tempo, (time, weight) => Show(clip, time / Data.Tempo, weight), clip.Loop)
            {
                Moments = [.. clip.Events.Select(e => e with { Time = e.Time * Data.Tempo })],
            };
        }
    }

    private void Show(Clip clip, float time, float weight)
    {
        driven = true;
        pose.CopyTo(before, 0);
        blendLeft = (1 - weight) * BlendTime;
        Take(clip, time);
    }
}
