/*
 * Passes calls on to the BaseUI view for code outside the screen. SwitchNightEffect toggles, so
 * callers compare the current state first.
 */
namespace Kelto.DormScene;

/// <summary>Controls the main screen of the dormitory.</summary>
public sealed class BaseUIControl : UIControl<BaseUI>
{
    [Authored] public BaseUI baseUIView = null!;

    protected override BaseUI View => baseUIView;

    public void RefreshInfo() => baseUIView.RefreshInfo();

    public void SwitchNightEffect() => baseUIView.OnDayIconClick();

    public void OpenSetFurnitureUI() => baseUIView.OnSetFurnitureBtnClick();
}
