namespace Brix;

// Chance among the clips whose bits are set in a mask; clip 32 shares the bit of clip 0.
public partial class PlayAnimation
{
    private List<int>? randoms;

    /// <summary>The clips that a mask selects, in a list that is used again.</summary>
    public List<int> Randoms(int mask)
    {
        randoms ??= new(animations.Length);
        randoms.Clear();
        for (int i = 0; i < animations.Length; i++)
            if (((uint)mask >> (i & 31) & 1) != 0) randoms.Add(i);
        return randoms;
    }

    public void RandomPlay(int mask) => Begin(animations[Pick(mask)], crossFade: false);

    public void RandomCorssFade(int mask) => Begin(animations[Pick(mask)], crossFade: true);

    /// <summary>Starts somewhere within the clip, so that equal things don't move alike.</summary>
    public void RandomStart(int index)
    {
        Begin(animations[index], crossFade: false);
        GetState(index).Time = SharedRandom.Range(0, GetState(index).Length);
    }

    public void RandomPlayAndStart(int mask) => RandomStart(Pick(mask));

    private int Pick(int mask)
    {
        List<int> choice = Randoms(mask);
        if (choice.Count == 0)
            throw new ArgumentException(
                $"{this}: the mask {mask} selects none of its {animations.Length} clips.", nameof(mask));
        return choice.Pop(SharedRandom.Index(choice.Count));
    }
}
