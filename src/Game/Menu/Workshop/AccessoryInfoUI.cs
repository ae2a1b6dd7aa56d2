using Kelto.MainScene;
using Kelto.Networking;

namespace Kelto;

/// <summary>Detail page of one accessory, with its effect on each attribute. Nothing in the game uses it.</summary>
public sealed class AccessoryInfoUI : UIView<UIControl>
{
    [Authored] public Text nameText = null!, tips = null!, level = null!, buff = null!;
    [Authored] public Image icon = null!, rarity = null!;

    /// <summary>Attribute displays, in this order: health, attack, defence, weight, range, agility, dexterity, critical hits, balance and willpower.</summary>
    [Authored] public AccessoryInfoAttribute[] values = [];
    [Authored] public Button breakUp = null!, strengthen = null!;

    readonly LatestLoad picture = new();

    public Accessory? Accessory { get; private set; }

    public override void Initialize(SceneObject? setRootUI, UIControl? setUIControl)
    {
        base.Initialize(setRootUI, setUIControl);
        breakUp.Clicked = InfoDismantling;
        strengthen.Clicked = () => AccessoryStrengthenUIControl.Open(Accessory!.ID);
        Hide(false);
    }

    public void Open(Accessory accessory)
    {
        Accessory = accessory;
        var row = AccessoryPreset.Instance.DictID[accessory.PresetID];
        (nameText.Value, tips.Value, level.Value) = (row.name, row.tip, $"{accessory.Level + 1}");
        buff.Value = UtilityPreset.Instance.Find(accessory.Buff)?.tip ?? "";
        rarity.Sprite = GameManager.GetInstance()!.UISystem.GetItemSlotRarityBGSprite(row.rarity);
        picture.Run(AccessoryPreset.Instance.GetIconSprite(row.ID), sprite => icon.Sprite = sprite).Forget();
        int[] changes =
        [
            accessory.Hp, accessory.Atk, accessory.Def, accessory.Weight, accessory.CounterRng,
            accessory.Agi, accessory.Dex, accessory.Cri, accessory.Blc, accessory.Tan,
        ];
        foreach (var (value, change) in values.Zip(changes)) value.SetValue(change);
        Show(false);
    }

    /// <summary>Dismantles the accessory after the player has confirmed it. An equipped accessory cannot be dismantled.</summary>
    public void InfoDismantling()
    {
        if (Accessory!.SabrelID != 0) Dialogs.OpenDialogMini(Tools.GetSystemText(SystemText.AccessoryIsInEquip));
        else Dialogs.OpenDialog2Button(Tools.GetSystemText(SystemText.CheckDismantling), Tools.GetSystemText(SystemText.CheckDismantlingMsg), () => Dismantle(Accessory.ID).Forget());
    }

    async Task Dismantle(long id)
    {
        if (await LoadUI.Cover(() => User.AccessoryNetwork.AccessoryDismantling([id])) is null) return;
        await User.UserNetworkEvent.RemoveAccessory.Notify(id);
        Hide(false);
    }
}
