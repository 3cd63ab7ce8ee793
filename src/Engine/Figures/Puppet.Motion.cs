using System.Numerics;

namespace Engine;

public sealed partial class Puppet
{
    /// <summary>How a part stands: its place beside the joint's, its size, its angle.</summary>
    private struct PartPose
    {
        public Vector2 Move, Scale;
        public float Angle;
        public string? Picture;
    }

    private const float BlendTime = .08f;

    private readonly Skeleton skeleton;
    private readonly PartTrack?[] tracks; // the root first, then the parts
    private readonly PartPose[] pose, before;
    private float blendLeft, fading;
    private string? next;
    private int plays;
    private bool fresh = true;

    /// <summary>The clip being played; none until the first.</summary>
    public Clip? Clip { get; private set; }

    /// <summary>Seconds into the clip, in the clip's own time.</summary>
    public float Time { get; private set; }

    /// <summary>Multiplies the speed of all clips.</summary>
    public float Speed { get; set; } = 1;

    /// <summary>Whether a clip that does not repeat has come to its end.</summary>
    public bool Ended => Clip is { Loop: false } clip && Time >= clip.Length;

    /// <summary>Raised with an event's name at its time: "Impact", "Attacked", "Dead".</summary>
    public SceneEvent<string> Moment { get; } = new();

    /// <summary>
    /// Starts a clip from its beginning, or from a later time so that equal figures don't move alike.
    /// </summary>
    /// <param name="then">The clip that follows when this one has ended.</param>
    public void Play(string name, string? then = null, float from = 0)
    {
        Clip? clip = Find(name);
        if (clip == null)
        {
            Log.Warn($"Figure \"{Data.Name}\" has no clip \"{name}\".");
            return;
        }
        pose.CopyTo(before, 0);
        blendLeft = fresh ? 0 : BlendTime; // what was never shown leaves nothing to mix with
        next = then;
        fresh = true;
        driven = false;
        plays++;
        Take(clip, from);
    }

    /// <summary>Starts the clip of that number in its skeleton's order.</summary>
    public void Play(int number, string? then = null) => Play(skeleton.Order[number], then);

    public void Advance(float seconds)
    {
        if (Clip is not { } clip || seconds <= 0 || driven) return;
        blendLeft -= seconds;
        int play = plays;
        float from = fresh ? -1 : Time, to = Time + seconds * Speed / Data.Tempo;
        fresh = false;
        for (; clip.Loop && to >= clip.Length; to -= clip.Length)
        {
            if (!Pass(clip, from, clip.Length, play)) return;
            from = -1;
        }
        if (!Pass(clip, from, MathF.Min(to, clip.Length), play)) return;
        if (Ended && next != null) Play(next);
    }

    /// <summary>
    /// Moves on and raises what lies between the two times, the later one included.
    /// False if a listener began another clip.
    /// </summary>
    private bool Pass(Clip clip, float from, float to, int play)
    {
        Time = to;
        Settle();
        foreach (ClipEvent moment in clip.Events)
        {
            if (moment.Time <= from || moment.Time > to) continue;
            Moment.Raise(moment.Name);
            if (play != plays) return false;
        }
        return true;
    }

    private void Take(Clip clip, float time)
    {
        if (clip != Clip)
        {
            tracks[0] = clip.Parts.GetValueOrDefault("root");
            for (int i = 0; i < Data.Parts.Count; i++) tracks[i + 1] = clip.Parts.GetValueOrDefault(Data.Parts[i].Name);
        }
        Clip = clip;
        Time = time;
        Settle();
    }

    private Clip? Find(string name) => skeleton.Clips.GetValueOrDefault(name == "attack" ? Data.Attack : name);

    private void Rest()
    {
        placed = false;
        for (int i = 0; i < pose.Length; i++)
            pose[i] = new() { Scale = Vector2.One, Angle = i == 0 ? 0 : Data.Parts[i - 1].Angle };
    }

    /// <summary>Works out the pose of this moment, still mixed with the one before while a new clip begins.</summary>
    private void Settle()
    {
        Rest();
        float side = Data.FacesLeft ? -1 : 1, part = blendLeft > 0 ? 1 - blendLeft / BlendTime : 1;
        for (int i = 0; i < pose.Length; i++)
        {
            ref PartPose p = ref pose[i];
            if (tracks[i] is { } track)
            {
                if (track.Move.Length > 0)
                    p.Move = ClipKey.At(track.Move, Time, default) * new Vector2(side, 1) * Data.Stride;
                if (track.Scale.Length > 0) p.Scale = ClipKey.At(track.Scale, Time, Vector2.One);
                if (track.Aim.Length > 0) p.Angle = side * ClipKey.At(track.Aim, Time, new(side * p.Angle)).X;
                if (track.Turn.Length > 0) p.Angle += side * ClipKey.At(track.Turn, Time, default).X;
                p.Picture = PictureKey.At(track.Picture, Time);
            }
            if (part >= 1) continue;
            p.Move = Vector2.Lerp(before[i].Move, p.Move, part);
            p.Scale = Vector2.Lerp(before[i].Scale, p.Scale, part);
            p.Angle = before[i].Angle + (p.Angle - before[i].Angle) * part;
        }
        fading = Clip?.Dissolve is { } d ? Math.Clamp((Time - d.From) / (d.To - d.From), 0, 1) : 0;
    }
}
