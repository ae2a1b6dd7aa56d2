using System.Collections;

namespace Kelto.ShopScene;

/// <summary>The slip that the player gets for everything that she buys.</summary>
public sealed class BuySuccessBoxUI : Component
{
    const float SecondsToSeal = 0.35f;

    [Authored] public Text itemName = null!, itemNum = null!;
    [Authored] public Image rarityImg = null!, icon = null!;
    [Authored] public PublicButton okBtn = null!;

    /// <summary>Lands on the slip as soon as that lies there.</summary>
    [Authored] public SceneObject seal = null!;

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
