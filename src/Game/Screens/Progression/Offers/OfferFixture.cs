using Brix.Kit;
using Brix.Q5;
using Engine;
using static Brix.Kit.Parts;

namespace Brix.UI;

/// <summary>Puts the offer button into its slot among the side buttons.</summary>
internal sealed class OfferFixture : Fixture
{
    // An offer comes after whatever else opens by itself at the start.
    public override int Order => 10;

    public override void Install(MainScreen main)
    {
        if (!Loadables.Has(OffersDoor.Address))
            Loadables.Add(OffersDoor.Address, () => SceneObject.Template(() => OffersDoor.Window().Hidden(false)));

        SceneObject part = Column(0,
            SideButton("chest07", "", color: Look.Color.GoldText)
                .Named("Offer").Hidden().Get(out Button button).Get(out Label time));

        AddressableSpawn spawn = part.Add(new AddressableSpawn
        {
            objects = [Popup(ProductPopup.Address), Popup(OffersDoor.Address)],
        });
        EventShopBtn offers = part.Add(new EventShopBtn
        {
            Spawn = spawn,
            BtnObj = button.Object,
            TimerTxt = time,
            MainTagGroup = main.Tabs,
        });

        var bought = KeyAction.Key.Of(ProductPopup.OfferBought, offers.UpdateEvent);
        part.Add(new KeyAction { global = true, keyActions = [bought] });
        button.Clicked.Bind(offers.OnShopButton);
        part.Under(main.Offer);

        ObjectSpawn Popup(string address) =>
            new(new AssetReference(address), main.Popups, option: ObjectSpawn.Option.위치보존);
    }
}
