namespace Kelto.DormScene;

/// <summary>Main screen of the dormitory: the name and beauty of the room, and buttons for the other screens.</summary>
public sealed class BaseUI : UIView<BaseUIControl>
{
    const string TouchKey = "HideBaseUI";

    /// <summary>Maximum movement of a tap, in pixels. A longer movement drags the view.</summary>
    const float MaxTapDistance = 20;

    /// <summary>Left edge of the area in which the pointer makes the buttons appear while the view is zoomed in, as a fraction of the screen width.</summary>
    const float ButtonsEdge = 0.88f;

    /// <summary>
    /// Lower edge of the area in which the pointer makes the sign with the room's name appear while the view is zoomed in, as a fraction of the screen height.
    /// </summary>
    const float SignBottom = 0.85f;

    /// <summary>
    /// Right edge of the area in which the pointer makes the sign with the room's name appear while the view is zoomed in, as a fraction of the screen width.
    /// </summary>
    const float SignRight = 0.3f;

    /// <summary>Change of the opacity per second when the sign and the buttons appear or disappear.</summary>
    const float FadeSpeed = 8;

    [Authored] public Button backButton = null!, beautyButton = null!, hideButton = null!, timeButton = null!;
    [Authored] public Button setFurnitureButton = null!, shopButton = null!, dormButton = null!, visitButton = null!;
    [Authored] public RoomSign sign = null!;
    [Authored] public SceneObject day = null!, night = null!;

    /// <summary>Bubbles above characters that can tell a story.</summary>
    [Authored] public EventBubble[] storyEventBubbleList = null!;

    /// <summary>Bubbles above characters that want to talk with the player.</summary>
    [Authored] public EventBubble[] favorabilityEventBubbleList = null!;

    Button[] NavigationButtons => field ??= [setFurnitureButton, shopButton, dormButton, visitButton];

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

    /// <summary>Switches between day and night.</summary>
    public void OnDayIconClick()
    {
        Light.ChangeTime(!Light.nightSwitch);
        RefreshInfo();
    }

    public void OnSetFurnitureBtnClick() => Rooms.OpenUI(Rooms.setFurnitureUI, null);

    /// <summary>
    /// While the view is zoomed in, hides the room sign and the buttons, so that the characters are visible. They appear again when the pointer is near them.
    /// </summary>
    protected override void OnUpdate()
    {
        var (isNear, pointer) = (Core.GetSystem<DormCamera>() is { IsZoomedIn: true }, Input.Pointer / Screen.Size);
        Fade(sign, isNear && !(pointer.X < SignRight && pointer.Y > SignBottom));
        foreach (var button in NavigationButtons) Fade(button, isNear && pointer.X < ButtonsEdge);

        static void Fade(Component element, bool isHidden)
        {
            var group = element.Object.GetOrAdd<Group>();
            group.Alpha += (isHidden ? -1 : 1) * FadeSpeed * Clock.UnscaledDelta;
            group.BlocksHits = !isHidden;
        }
    }

    /// <summary>After the player has hidden the screen, the next tap shows it again.</summary>
    void WaitForTap()
    {
        var touch = Core.GetSystem<DormInputSystem>()!;
        touch.AddClickDetect(TouchKey, () => touch.startPosition = touch.clickPosition, () =>
        {
            if (Vector2.Distance(touch.startPosition, touch.clickPosition) >= MaxTapDistance) return;
            touch.RemoveClickDetect(TouchKey);
            Show(true);
        });
    }
}
