namespace Kelto.MainScene;

/// <summary>One skin in the list of the wardrobe.</summary>
public sealed class SkinSlot : Component
{
    [Authored] public Button select = null!, set = null!, howToGet = null!;
    [Authored] public Image icon = null!;
    [Authored] public SceneObject selected = null!, wearing = null!;
    [Authored] public Text title = null!, mark = null!;

    readonly LatestLoad picture = new();

    public enum Mode
    {
        Wearing, Equip, HowToGet,

        /// <summary>The skin belongs to the other tab of the wardrobe (battle or dormitory).</summary>
        InOtherTab,
    }

    /// <param name="use">Called by the button that equips the skin or shows where to get it.</param>
    public void SetupUI(SabrelPreset unit, int skinID, Mode mode, bool isSelected, Action selectAction, Action use)
    {
        var skin = SkinPreset.Instance.Find(skinID);
        title.Value = skin?.skinName ?? "Origin";
        (select.Clicked, set.Clicked, howToGet.Clicked) = (selectAction, use, use);
        mark.Value = mode == Mode.Wearing ? "使用中" : skin?.dormPrefab is { Length: > 0 } ? "宿舍" : "戰鬥";
        wearing.ActiveSelf = mode is Mode.Wearing or Mode.InOtherTab;
        set.Object.ActiveSelf = mode == Mode.Equip;
        howToGet.Object.ActiveSelf = mode == Mode.HowToGet;
        selected.ActiveSelf = isSelected;
        picture.Run(AddressableTools.LoadAssetSpriteAsync(skin?.skin_BImage ?? unit.skin_BImage), sprite => icon.Sprite = sprite).Forget();
    }
}
