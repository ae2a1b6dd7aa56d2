using Kelto.MainScene;

namespace Kelto;

/// <summary>The box that tells about an accessory, or compares two.</summary>
[Unbuilt]
public sealed class AccessoryInfoBoxUI : UIView<TopMainUIControl>
{
    public enum InfoBoxMode
    {
        Dismantling, Equip, Exchange, Strengthen,
    }

    public long CurAccessoryID => 0;

    public RectTransform MainUIRect => (RectTransform)Transform;

    public RectTransform SubUIRect => (RectTransform)Transform;

    public void SetupUI(Accessory accessory, InfoBoxMode mode, long sbID, Accessory? oriAccessory, Action? completedAction)
    {
    }

    public void SetupEquipButton(bool isShowEquipBtn, Action equipAction)
    {
    }

    public void SetupExchangeButton(bool isShowExchangeBtn, Action exchangeAction)
    {
    }

    public void SetupDismantlingButton(bool isShowDismantlingBtn, Action dismantlingAction)
    {
    }

    public void SetupUnequipButton(bool isShowUnequipBtn, Action unequipAction)
    {
    }
}
