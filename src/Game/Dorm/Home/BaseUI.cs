namespace Kelto.DormScene;

/// <summary>The name of the room and how beautiful it is, on boards below the eaves, and the ways on.</summary>
public sealed class BaseUI : UIView<BaseUIControl>
{
    const string Hidden = "HideBaseUI";

    /// <summary>In pixels. Who moves a finger farther pulls the view.</summary>
    const float LongestTap = 20;

    /// <summary>The shares of the screen from whose edge the pointer calls back what has stepped aside, and how fast that comes and goes.</summary>
    const float AtRight = 0.88f, AtTop = 0.85f, AtLeft = 0.3f, Pace = 8;

    [Authored] public Button backButton = null!, beautyButton = null!, hideButton = null!, timeButton = null!;
    [Authored] public Button setFurnitureButton = null!, shopButton = null!, dormButton = null!, visitButton = null!;
    [Authored] public RoomSign sign = null!;
    [Authored] public SceneObject day = null!, night = null!;

    /// <summary>Those for stories, and those for a little attention.</summary>
    [Authored] public EventBubble[] storyEventBubbleList = null!, favorabilityEventBubbleList = null!;

    Button[] Ways => field ??= [setFurnitureButton, shopButton, dormButton, visitButton];

    static DormRenderSetting Light => DormRenderSetting.GetInstance()!;

    public override void Initialize(SceneObject? setRootUI, BaseUIControl? setUIControl)
    {
        base.Initialize(setRootUI, setUIControl);
        backButton.Clicked = static () => Rooms.ReturnToMainScene();
        beautyButton.Clicked = static () => Rooms.OpenUI(Rooms.dormBeautyUI, null);
        timeButton.Clicked = OnDayIconClick;
        hideButton.Clicked = () => Hide(true, completeAction: WaitForTap);
        setFurnitureButton.Clicked = OnSetFurnitureBtnClick;
        shopButton.Clicked = static () => Rooms.OpenPopOutUI(Rooms.shopUI, null);
        dormButton.Clicked = static () => Rooms.OpenUI(Rooms.dormUI, null);
        visitButton.Clicked = static () => Dialogs.OpenDialogMini(Tools.GetSystemText(SystemText.FunctionNotOpenYet));
    }

    public override void Show(bool FadeIn, float duration = alphaSpeed)
    {
        base.Show(FadeIn, duration);
        RefreshInfo();
    }

    public void RefreshInfo()
    {
        sign.Refresh();
        (day.ActiveSelf, night.ActiveSelf) = (!Light.nightSwitch, Light.nightSwitch);
    }

    /// <summary>Lets it be night by day, and day by night.</summary>
    public void OnDayIconClick()
    {
        Light.ChangeTime(!Light.nightSwitch);
        RefreshInfo();
    }

    public void OnSetFurnitureBtnClick() => Rooms.OpenUI(Rooms.setFurnitureUI, null);

    /// <summary>Near the people, boards and ways on leave the picture to them until the pointer comes to their edge.</summary>
    protected override void OnUpdate()
    {
        var (isNear, pointer) = (Core.GetSystem<DormCamera>() is { IsNear: true }, Input.Pointer / Screen.Size);
        StepAside(sign, isNear && !(pointer.X < AtLeft && pointer.Y > AtTop));
        foreach (var way in Ways) StepAside(way, isNear && pointer.X < AtRight);

        static void StepAside(Component part, bool isAside)
        {
            var group = part.Object.GetOrAdd<Group>();
            group.Alpha += (isAside ? -1 : 1) * Pace * Clock.UnscaledDelta;
            group.BlocksHits = !isAside;
        }
    }

    /// <summary>With nothing over it, the room can be looked at until the next tap.</summary>
    void WaitForTap()
    {
        var touch = Core.GetSystem<DormInputSystem>()!;
        touch.AddClickDetect(Hidden, () => touch.startPosition = touch.clickPosition, () =>
        {
            if (Vector2.Distance(touch.startPosition, touch.clickPosition) >= LongestTap) return;
            touch.RemoveClickDetect(Hidden);
            Show(true);
        });
    }
}
