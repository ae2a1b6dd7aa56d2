namespace Kelto.ShopScene;

/// <summary>The slip that the player gets for everything that she buys.</summary>
public sealed class BuySuccessBoxUI : Component
{
    [Authored] public Text itemName = null!, itemNum = null!;
    [Authored] public Image rarityImg = null!, icon = null!;
    [Authored] public PublicButton okBtn = null!;

    readonly Latest picture = new();

    /// <param name="i_onClose">Runs when she has put it away.</param>
    public async Task SetBox(ShopPreset preset, int num, Action? i_onClose)
    {
        itemName.Value = $"您已成功購買了『 <color=#FFBA01>{preset.name}</color> 』！";
        itemNum.Value = $"{num}";
        okBtn.SetBtnListener(() =>
        {
            Object.ActiveSelf = false;
            i_onClose?.Invoke();
        });
        await picture.Take(PresetTools.GetCollectedInfo(preset.form, preset.contentID), info =>
        {
            (icon.Sprite, rarityImg.Sprite) = (info.icon, info.rarityBg);
            Object.ActiveSelf = true;
        });
    }
}
