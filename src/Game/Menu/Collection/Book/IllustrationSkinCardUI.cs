namespace Kelto.MainScene;

/// <summary>A skin in the list. The card shows whether the player owns it.</summary>
public sealed class IllustrationSkinCardUI : Component
{
    public const string DefaultSkinName = "初始服裝";

    [Authored] public Button cardBtn = null!, unlockedBtn = null!;
    [Authored] public Image skinIconImage = null!;
    [Authored] public Text nameText = null!;
    [Authored] public SceneObject activeMaskGO = null!, inactiveMaskGO = null!;

    /// <summary><c>ownedGO</c> is visible if the player owns the skin, <c>notSoldGO</c> if the skin is neither owned nor on sale.</summary>
    [Authored] public SceneObject ownedGO = null!, notSoldGO = null!;

    readonly LatestLoad picture = new();

    /// <summary>The skin; null for the default skin.</summary>
    public SkinPreset? Skin { get; private set; }

    public void SetupUI(SabrelPreset sbPreset, SkinPreset? skinPreset, bool bGet, bool bCanBuy, Action selectedAction)
    {
        Skin = skinPreset;
        nameText.Value = skinPreset?.skinName ?? DefaultSkinName;
        cardBtn.Clicked = selectedAction;
        unlockedBtn.Clicked = () =>
        {
            GameManager.GetInstance()!.ReopenOnReturn(() => IllustrationUIControl.GetInstance()!.ShowCharacterInfo(sbPreset.ID, setIsSB: true, IllustrationCharacterInfoUI.InfoMode.Skin));
            ButtonFunctionTools.OpenShopUI(ShopPreset.Dresses, null);
        };
        inactiveMaskGO.ActiveSelf = !bGet;
        ownedGO.ActiveSelf = bGet;
        unlockedBtn.Object.ActiveSelf = !bGet && bCanBuy;
        notSoldGO.ActiveSelf = !bGet && !bCanBuy;
        picture.Run(AddressableTools.LoadAssetSpriteAsync(skinPreset?.armoryIcon ?? sbPreset.armoryIcon), sprite => skinIconImage.Sprite = sprite).Forget();
    }

    public void SetSelected(bool bSelected) => activeMaskGO.ActiveSelf = bSelected;
}
