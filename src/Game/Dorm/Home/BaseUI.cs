namespace Kelto.DormScene;

/// <summary>The name of the room and how beautiful it is, on boards below the eaves, and the ways on.</summary>
public sealed class BaseUI : UIView<BaseUIControl>
{
    [Authored] public Button backButton = null!, beautyButton = null!, hideButton = null!, timeButton = null!;
    [Authored] public Button setFurnitureButton = null!, shopButton = null!, dormButton = null!, visitButton = null!;
    [Authored] public Text dormNameText = null!, gorgeousText = null!;
    [Authored] public SceneObject defaultStar = null!, day = null!, night = null!;

    static DormManager Rooms => DormManager.GetInstance()!;

    static DormRenderSetting Light => DormRenderSetting.GetInstance()!;

    public override void Initialize(SceneObject? setRootUI, BaseUIControl? setUIControl)
    {
        base.Initialize(setRootUI, setUIControl);
        backButton.Clicked = static () => Rooms.ReturnToMainScene();
        beautyButton.Clicked = static () => Rooms.OpenPopOutUI(Rooms.dormBeautyUI, null);
        timeButton.Clicked = OnDayIconClick;
        setFurnitureButton.Clicked = OnSetFurnitureBtnClick;
        shopButton.Clicked = static () => Rooms.OpenPopOutUI(Rooms.shopUI, null);
        dormButton.Clicked = static () => Rooms.OpenUI(Rooms.dormUI, null);
        visitButton.Clicked = ButtonFunctionTools.TellNotOpenYet;
        Rooms.UIDataUpdateObserver.Register(RefreshInfo);
    }

    public override void Show(bool FadeIn, float duration = alphaSpeed)
    {
        base.Show(FadeIn, duration);
        RefreshInfo();
    }

    public void RefreshInfo()
    {
        var room = Rooms.CurrentDorm;
        (dormNameText.Value, gorgeousText.Value) = (room.dormName ?? "", $"{room.gorgeous}");
        defaultStar.ActiveSelf = room.dormID == Rooms.DormCollection.DefaultDormID;
        (day.ActiveSelf, night.ActiveSelf) = (!Light.nightSwitch, Light.nightSwitch);
    }

    /// <summary>Lets it be night by day, and day by night.</summary>
    public void OnDayIconClick()
    {
        Light.ChangeTime(!Light.nightSwitch);
        RefreshInfo();
    }

    public void OnSetFurnitureBtnClick() => Rooms.OpenUI(Rooms.setFurnitureUI, null);
}
