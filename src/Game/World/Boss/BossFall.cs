using System.Numerics;
using Brix.IdleGame;
using Engine;

namespace Brix;

/// <summary>A boss falls: where his body lands, light flares up and coins burst. Nothing waits for it.</summary>
internal sealed class BossFall : Renderer
{
    /// <summary>When the sound of a death has the block land.</summary>
    private const float Landing = .28f;
    private const float Light = 1, Size = 1.8f;
    private const int Coins = 8;

    private Vector3 place;
    private float height, time = Landing + Light;

    public void Play(CreatureBehaviour boss)
    {
        place = boss.Position;
        height = boss.Data.height * PictureSpace.PixelsPerHeight;
        time = 0;
    }

    public override void Draw(DrawList list)
    {
        float age = time - Landing;
        if (age is < 0 or >= Light) return;
        list.Push(PictureSpace.ToWorld * Matrix4x4.CreateTranslation(place));
        Flare.Draw(list, height, age, Light, Size);
        list.Pop();
    }

    protected override void OnFrame(float delta)
    {
        if (time >= Landing + Light) return;
        bool falling = time < Landing;
        time += delta;
        if (!falling || time < Landing) return;
        Loot.Scatter(place, Coins, Size);
        Tremor.Feel(Tremor.Strength.Heavy);
    }
}
