/*
 * Fills one row of the exchange shop from a ShopPreset and the player's current points.
 * Initialized sets the price, limit and button, then initialPic chooses the unit, accessory or
 * general item table by the preset's form and passes the result to ShowTexts and ShowIcon. Points
 * are only compared during Initialized, so the row has to be initialised again after the player's
 * points change.
 */
namespace Kelto.MainScene;

/// <summary>A shop item that costs exchange points.</summary>
public sealed class ExchangeUIItem : Component
{
    static readonly Color missingColor = Color.Parse("#ff8a70");

    /// <summary>A unit's background and portrait, and the background and icon of any other item.</summary>
    [Authored] public Image sbGround = null!, sbImage = null!, rareImage = null!, itemImage = null!;
    [Authored] public Text nameText = null!, tipText = null!, needPointCount = null!, exchangeCount = null!;
    [Authored] public Image elementIcon = null!, weaponIcon = null!;

    /// <summary>Row of stars. Its width shows the rarity.</summary>
    [Authored] public RectTransform stars = null!;
    [Authored] public PublicButton exchangeButton = null!;

    [Authored] public SceneObject unitFrame = null!, itemFrame = null!;

    /// <summary>
    /// Shared by unit portraits and item icons, so that both kinds of picture load for this row go
    /// through the same object.
    /// </summary>
    readonly LatestLoad picture = new();

    static GameUISystem Pictures => GameManager.GetInstance()!.UISystem;

    /// <summary>
    /// The points may equal the price: with a price of 50, 50 points leave the text white and the
    /// button enabled, while 49 colour the price and disable the button. Only the first entry of
    /// the price array is read, so it must not be empty.
    /// </summary>
    public void Initialized(ShopPreset sp, int currentPoint, Action<ShopPreset, int> action)
    {
        var price = sp.price[0];
        (needPointCount.Value, needPointCount.Color) = ($"{price}", currentPoint < price ? missingColor : Color.White);
        // A maximum of 0 means no limit. A monthly item with a maximum of 3 shows "每月限 3 次", and
        // one with another period shows "限 3 次".
        exchangeCount.Value = sp.maximum == 0 ? "不限制" : $"{(sp.sellPeriodType == SellPeriodType.Monthly ? "每月" : "")}限 {sp.maximum} 次";
        exchangeButton.SetBtnListener(() => action(sp, 1));
        exchangeButton.SetBtnState(currentPoint < price ? PublicButton.ButtonState.Disable : PublicButton.ButtonState.Default);
        initialPic(sp);
    }

    /// <summary>Shows the picture and description. The table row of a unit or an item is found by name, that of an accessory by ID.</summary>
    void initialPic(ShopPreset sp)
    {
        var isUnit = sp.form == SpoilType.Sabrel;
        unitFrame.ActiveSelf = weaponIcon.Object.ActiveSelf = isUnit;
        itemFrame.ActiveSelf = rareImage.Object.ActiveSelf = itemImage.Object.ActiveSelf = !isUnit;
        if (isUnit)
        {
            // The shop item's name must match a row exactly, because the row is used without a
            // null check.
            var row = Array.Find(SabrelPreset.Instance.Datas, row => row.name == sp.name)!;
            ShowTexts(row.name, row.rarity, row.Element,
                IllustrationSabrelPreset.Instance.Find(row.ID) is { } details ? $"{details.holder}・{details.holdingType}" : "");
            weaponIcon.Sprite = Pictures.GetWeaponTypeSprite(row.Weapon);
            // The sprite name counts rarity from 0, so a unit with rarity 5 uses "UI_0017_004_01".
            sbGround.Sprite = Pictures.GetCommonSprite($"UI_0017_00{row.rarity - 1}_01");
            picture.Run(SabrelPreset.Instance.GetArmoryIconSprite(row.ID), sprite => sbImage.Sprite = sprite).Forget();
        }
        else if (sp.form == SpoilType.Accessory)
        {
            var row = AccessoryPreset.Instance.DictID[sp.contentID];
            // The description of the accessory's buff takes precedence; the row's own tip is the
            // fallback if no buff row or tip is found.
            ShowTexts(row.name, row.rarity, row.fiveElements, UtilityPreset.Instance.Find(row.buff)?.tip ?? row.tip);
            ShowIcon(row.icon, row.rarity);
        }
        else
        {
            var row = Array.Find(ItemsPreset.Instance.Datas, row => row.name == sp.name)!;
            ShowTexts(row.name, row.rarity, FiveElements.Null, row.tip);
            ShowIcon(row.icon, row.rarity);
        }
    }

    void ShowIcon(string icon, int rarity)
    {
        rareImage.Sprite = Pictures.GetItemSlotRarityBGSprite(rarity);
        picture.Run(AddressableTools.LoadAssetSpriteAsync(icon), sprite => itemImage.Sprite = sprite).Forget();
    }

    void ShowTexts(string name, int rarity, FiveElements element, string tip)
    {
        (nameText.Value, tipText.Value) = (name, tip);
        stars.ShowStars(rarity);
        // General items pass FiveElements.Null, which hides the icon. It must be switched on again
        // here for rows that have an element.
        elementIcon.Object.ActiveSelf = element != FiveElements.Null;
        elementIcon.Sprite = Pictures.GetFiveElementSprite(element);
    }
}
