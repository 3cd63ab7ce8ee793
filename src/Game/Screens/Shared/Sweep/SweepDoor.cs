using Engine;

namespace Brix;

internal sealed class SweepDoor() : Door(nameof(Sweep), DoorKind.Popup)
{
    public override bool Kept => false;

    // Made anew, it would have lost what its caller put in.
    public override bool FollowsLanguage => true;

    public override SceneObject Build() => Widgets.SweepPopup();

    public override void OpenSample()
    {
        Sweep sweep = Sweep.Open(5)!;
        sweep.Title = Words.Of("키워드/수행");
        sweep.Explane = Words.Of("설명/퀘스트수행");
        sweep.ButtonText = Words.Of("키워드/수행");
        sweep.ButtonIcon = SpriteAtlasLoader.GetSprite("퀘스트스크롤A");
        sweep.NumberSecounds = 300;
        sweep.Items = ["보석", 20L, "장비_강화석", 110L, "00000005", .25];
    }
}
