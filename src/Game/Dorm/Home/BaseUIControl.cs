namespace Kelto.DormScene;

/// <summary>What lies over the room while the player is at home there.</summary>
public sealed class BaseUIControl : UIControl<BaseUI>
{
    [Authored] public BaseUI baseUIView = null!;

    protected override BaseUI View => baseUIView;

    public void RefreshInfo() => baseUIView.RefreshInfo();

    public void SwitchNightEffect() => baseUIView.OnDayIconClick();

    public void OpenSetFurnitureUI() => baseUIView.OnSetFurnitureBtnClick();
}
