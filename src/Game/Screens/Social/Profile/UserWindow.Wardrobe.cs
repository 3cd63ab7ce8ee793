/*
 * Lets the player dress his own character and sends the choice to the server. MakeChoices builds
 * the toggles when the window is created, and TryAddHelmetZ may add one more hat whenever it is
 * enabled. ShowOwn then calls IconsUpdate and WardrobeUpdate, which set the toggles from the shown
 * document. A pressed hat or costume changes only the preview, and a face only CharIcon.
 * CheckCostumeSend compares these with what is stored, and must run before Forget clears the
 * document.
 */
using Brix.Core;
using Brix.Server;
using Engine;

namespace Brix.Q5;

// The player's choice of face, hat and costume. The preview wears it at once; it is stored when the window closes.
public sealed partial class UserWindow
{
    /// <summary>The hat that no promotion gives; it has a choice only for those who own it.</summary>
    private const char SpecialHelmet = 'Z';

    private readonly List<sItem> HelmetArrs = [], CostumesArr = [];
    private Toggle[] HelmetIcons = [];

    /// <summary>The blueprints of the choices: toggles with the children "Icon" and "Lock".</summary>
    public required SceneObject iconItem { get; init; }
    public required SceneObject HelmetObj { get; init; }
    public required SceneObject CostumesObj { get; init; }

    /// <summary>The character whose face is chosen; empty while the player has never chosen one.</summary>
    public string CharIcon { get; private set; } = "";

    private static ListReader Worn => Player.User.List("장착");

    private static List<char> OwnedHelmets => BlackboardNet.MaskToAlphabet(Player.User.UInt("Helmet"));

    /// <summary>Hears the toggles of the faces.</summary>
    public void SetHelmetToggle(bool on)
    {
        // The toggle of the face before is still on while the new one tells.
        string before = CharIcon.Length > 0 ? CharIcon : UserIcon.IconName(User);
        if (on && HelmetIcons.FirstOrDefault(toggle => toggle.IsOn && toggle.Object.Name != before) is { } chosen)
            CharIcon = chosen.Object.Name;
    }

    private static string Stored(EquipIndex place) => Worn.String((int)place, "");

    private static void Depict(SceneObject choice, string picture)
    {
        Image image = choice.Find("Icon")!.Get<Image>()!;
        image.Sprite = SpriteAtlasLoader.GetSprite("Icon", picture);
        image.Enabled = image.Sprite is not null;
    }

    private void MakeChoices()
    {
        DictionaryReader characters = Tables.Of("Characters"), promotions = Tables.Of("Promotion");
        // Each copy is named by its character's key; SetHelmetToggle and IconsUpdate read the key
        // back from that name.
        SceneObject[] icons = iconItem.InstantiateSceneObjects(characters.Count, [.. characters.Keys]);
        foreach (SceneObject icon in icons) Depict(icon, "Character" + icon.Name);
        HelmetIcons = [.. icons.Select(icon => icon.Get<Toggle>()!)];

        // Promotions are looked up by number from "0" on. One without a reward gives an empty key,
        // which SetToggle never lets the player pick.
        foreach ((int i, SceneObject choice) in HelmetObj.InstantiateSceneObjects(promotions.Count).Index())
            AddHelmet(choice, promotions.Dictionary($"{i}").String("보상", ""));

        string[] HelmetNames = [.. characters.Keys.Where(Player.HasCostume)];
        foreach ((int i, SceneObject choice) in CostumesObj.InstantiateSceneObjects(HelmetNames.Length).Index())
        {
            string key = characters.Dictionary(HelmetNames[i]).String("CreatureID", "");
            CostumesArr.Add(new(choice, i, "Costume", key, () => player.Costume = key));
        }
    }

    private void AddHelmet(SceneObject choice, string key) =>
        HelmetArrs.Add(new(choice, HelmetArrs.Count, "Helmet", key, () => player.Helmet = key));

    private void TryAddHelmetZ()
    {
        // MakeChoices adds one hat for each promotion, so the count tells whether the extra one is
        // there: with 10 promotions, 10 <= 10 adds it, and at the next opening 11 <= 10 does not.
        if (OwnedHelmets.Contains(SpecialHelmet) && HelmetArrs.Count <= Tables.Of("Promotion").Count)
            AddHelmet(HelmetObj.Clone(HelmetObj.Parent), $"{SpecialHelmet}");
    }

    private void IconsUpdate()
    {
        CharIcon = Stored(EquipIndex.아이콘);
        foreach (Toggle toggle in HelmetIcons)
        {
            string key = toggle.Object.Name;
            // A face can be picked if it is the player's own character or one of his companions.
            toggle.Interactable = key == Player.CharacterID || User.Dictionary("동료정보").ContainsKey(key);
            if (key == UserIcon.IconName(User)) toggle.SetQuietly(true);
        }
    }

    private void WardrobeUpdate()
    {
        List<char> helmets = OwnedHelmets;
        foreach (sItem item in HelmetArrs) item.SetToggle(helmets, Stored(EquipIndex.투구));
        // Only the first letter of each key counts, as SetToggle compares it with the first letter
        // of the costume's key.
        List<char> costumes =
            [.. User.Dictionary("동료정보").Keys.Prepend(Player.CharacterID).SelectMany(key => key.Take(1))];
        foreach (sItem item in CostumesArr) item.SetToggle(costumes, Stored(EquipIndex.코스튬));
    }

    private void CheckCostumeSend()
    {
        // While another player is shown, the preview wears his things, which must not be sent as
        // one's own. After Forget the document is null, so a second call sends nothing.
        if (IsAnother || user is null || ApiGateway.Instance is null) return;
        // An empty CharIcon means that no face was chosen, which counts as no change.
        bool sameFace = CharIcon.Length == 0 || CharIcon == UserIcon.IconName(Player.User);
        if (sameFace && player.Costume == Stored(EquipIndex.코스튬) && player.Helmet == Stored(EquipIndex.투구)) return;
        // The place in the list gives the meaning: costume at 3, face at 4, hat at 5.
        Press.Send("Costume", new ListObject { "", "", "", player.Costume, CharIcon, player.Helmet }, _ =>
        {
            // The hero is dressed from the stored equipment once the answer is in, not from the
            // preview, which may show somebody else by then.
            if (Player.Character is { } hero)
            {
                hero.Helmet = Stored(EquipIndex.투구);
                hero.Costume = Stored(EquipIndex.코스튬);
            }
        });
    }

    /// <summary>One hat or costume to choose.</summary>
    private sealed class sItem
    {
        private readonly SceneObject LockObj;
        private readonly ToggleInteractable Toggle;
        private readonly string Mask;

        public sItem(SceneObject obj, int index, string kind, string key, Action wear)
        {
            obj.Name = $"{index}";
            Mask = key;
            LockObj = obj.Find("Lock")!;
            Toggle = obj.Get<ToggleInteractable>()!;
            Depict(obj, kind + key);
            Toggle.Changed.Bind(on =>
            {
                if (on) wear();
            });
        }

        public void SetToggle(List<char> letters, string id)
        {
            // The whole key decides which choice is on, but its first letter alone decides whether
            // it is unlocked.
            Toggle.SetQuietly(id == Mask);
            Toggle.Interactable = Mask.Length > 0 && letters.Contains(Mask[0]);
            LockObj.Active = !Toggle.Interactable;
        }
    }
}
