/*
 * Fills the receipt's texts and OK button at once, but opens the box only when the icon and rarity
 * background have loaded. A coroutine then reveals the seal. Closing the box runs the caller's
 * callback, which the shop uses to show the bought items.
 */
using System.Collections;

namespace Kelto.ShopScene;

/// <summary>Receipt that is displayed after each purchase.</summary>
public sealed class BuySuccessBoxUI : Component
{
    const float SecondsToSeal = 0.35f;

    [Authored] public Text itemName = null!, itemNum = null!;
    [Authored] public Image rarityImg = null!, icon = null!;
    [Authored] public PublicButton okBtn = null!;

    /// <summary>The seal. It appears on the receipt after <see cref="SecondsToSeal"/>.</summary>
    [Authored] public SceneObject seal = null!;

    readonly LatestLoad picture = new();

    /// <param name="i_onClose">Called when the player closes the receipt.</param>
    public async Task SetBox(ShopPreset preset, int num, Action? i_onClose)
    {
        itemName.Value = $"您已成功購買了『 <color=#FFBA01>{preset.name}</color> 』！";
        itemNum.Value = $"{num}";
        okBtn.SetBtnListener(() =>
        {
            // Hidden first, so the receipt is gone before the callback opens the next screen.
            Object.ActiveSelf = false;
            i_onClose?.Invoke();
        });
        await picture.Run(PresetTools.GetCollectedInfo(preset.form, preset.contentID), info =>
        {
            (icon.Sprite, rarityImg.Sprite) = (info.icon, info.rarityBg);
            // The previous receipt left the seal visible, so it is hidden before the box opens.
            seal.ActiveSelf = false;
            Object.ActiveSelf = true;
            this.StartRoutine(Seal());
        });
    }

    IEnumerator Seal()
    {
        yield return Wait.Seconds(SecondsToSeal);
        seal.ActiveSelf = true;
    }
}
