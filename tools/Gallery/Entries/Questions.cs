using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;

namespace Gallery.Entries;

/// <summary>A question over a dimmed screen, and a toast above it.</summary>
public sealed class Questions : IEntry
{
    public string Name => "dialog";

    public void Build(SceneObject canvas) =>
        Dim(
            Dialog("알림", "게임을 끝낼까요?\n쉬는 동안에도 등불은 모여요.", Secondary("아니요"), Primary("예")).Closable(() => { }),
            Toast("보석이 모자라요.").Pin(.5f, 0, 0, 480).Fitted(height: false))
        .Under(canvas);
}
