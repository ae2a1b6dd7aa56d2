namespace Kelto.BattleScene;

/// <summary>
/// Lets the player turn the camera with a tab at the left edge of the screen. A tap on it switches between the normal view and a view from above. If the player
/// drags it to the right, a control stick appears: a round handle that the player pushes in the direction in which the camera should turn.
/// </summary>
public sealed class ManualControlUI : BattlePanel
{
    /// <summary>Minimum distance by which the player must drag the camera tab to the right until the control stick opens, in canvas units.</summary>
    const float dragLengthLimit = 200;

    /// <summary>Time after which the control stick closes if the player has not touched it since it opened, in seconds.</summary>
    const float firstTimeLimit = 3;

    /// <summary>After the player has released the control stick, it closes after this time, in seconds.</summary>
    const float otherTimeLimit = 4;

    /// <summary>
    /// Minimum distance by which the player must push the control stick before the camera turns, in canvas units. The horizontal and the vertical distance are
    /// checked separately, so that a push up does not also turn the camera to the side.
    /// </summary>
    const float controlThreshold = 5;

    const float TopViewAngle = 65;

    RectTransform panel = null!, controlArea = null!, handle = null!;
    Button cameraBtn = null!;
    SceneObject cameraIcon = null!, arrowIcon = null!;
    float closedPosition, timeLeft;

    /// <summary>Angle at which the camera looked down before the player switched to the view from above, in degrees.</summary>
    float originAngle = 40;

    bool isEnabled = true, isMoving, isHeld, hidesWhenClosed;

    /// <summary>True while the control stick for the camera is open.</summary>
    public bool IsOpen { get; private set; }

    static BattleCameraSystem CameraSystem => Core.GetSystem<BattleCameraSystem>()!;

    public override async Task Initialize(SceneObject uiCanvas)
    {
        await base.Initialize(uiCanvas);
        (panel, controlArea, handle) = (Find("").Rect, Find("/ControlArea").Rect, Find("/ControlArea/Handle").Rect);
        (cameraBtn, cameraIcon, arrowIcon) = (Find("/CameraBtn").Get<Button>()!, Find("/CameraBtn/Camera"), Find("/CameraBtn/Arrow"));
        closedPosition = panel.AnchoredPosition.X;

        cameraBtn.Clicked = OnCameraBtnClick;
        var tab = cameraBtn.Get<PointerEvents>()!;
        tab.Dragged = OnCameraBtnDrag;
        tab.DragEnded = _ => OnCameraBtnEndDrag();
        var stick = controlArea.Object.Get<PointerEvents>()!;
        stick.Down = stick.Dragged = OnHandleAreaClicking;
        stick.Up = _ => OnHandleAreaClickup();
        Hide(false);

        SceneObject Find(string path) => rootUI!.Child("Group" + path)!;
    }

    public override void Update()
    {
        if (isHeld)
        {
            timeLeft = otherTimeLimit;
            HandleBattleCameraRotate();
        }
        else if (IsOpen && !isMoving && (timeLeft -= Clock.Delta) < 0) TurnManualInputOff(1);
    }

    /// <summary>Enables or disables the tab with which the player turns the camera. The battle disables it while units act.</summary>
    public void EnableCameraControlBtn(bool setEnable)
    {
        isEnabled = setEnable;
        cameraBtn.Interactable = setEnable && !isMoving;
    }

    public override void Show(bool FadeIn)
    {
        hidesWhenClosed = false;
        if (!ActiveInHierarchy) base.Show(FadeIn);
        EnableCameraControlBtn(true);
    }

    /// <summary>Hides the panel. If the control stick is open, closes the stick first.</summary>
    public override void Hide(bool FadeOut)
    {
        hidesWhenClosed = IsOpen;
        if (IsOpen) TurnManualInputOff(0.8f);
        else base.Hide(FadeOut);
    }

    void OnCameraBtnClick()
    {
        if (IsOpen) TurnManualInputOff(1);
        // Find out from the camera's angle whether it looks from above. The panel cannot remember this, because the camera leaves this view by itself when a
        // new turn begins.
        else if (CameraSystem.Pose.Pitch < TopViewAngle - 1) originAngle = CameraSystem.StartRotateAroundXAxis(TopViewAngle);
        else CameraSystem.StartRotateAroundXAxis(originAngle);
    }

    void OnCameraBtnDrag(PointerEvent pointer)
    {
        if (IsOpen || isMoving || !isEnabled) return;
        var pulled = ToCanvasX(pointer.Position) - ToCanvasX(pointer.PressPosition);
        panel.AnchoredPosition = panel.AnchoredPosition with { X = Math.Clamp(closedPosition + pulled, closedPosition, 0) };
        if (pulled >= dragLengthLimit) TurnManualInputOn(0.3f);
    }

    void OnCameraBtnEndDrag()
    {
        if (!IsOpen && !isMoving) Slide(closedPosition, 0.5f, null);
    }

    void TurnManualInputOn(float setTime) => Slide(0, setTime, () =>
    {
        (IsOpen, timeLeft) = (true, firstTimeLimit);
        ShowIcon();
    });

    void TurnManualInputOff(float setTime)
    {
        OnHandleAreaClickup();
        Slide(closedPosition, setTime, () =>
        {
            IsOpen = false;
            ShowIcon();
            if (hidesWhenClosed) Hide(false);
        });
    }

    void Slide(float x, float seconds, Action? then)
    {
        Tweens.Stop(panel);
        isMoving = true;
        cameraBtn.Interactable = false;
        panel.SlideXTo(x, seconds).With(Ease.OutCubic).Then(() =>
        {
            isMoving = false;
            cameraBtn.Interactable = isEnabled;
            then?.Invoke();
        });
    }

    void ShowIcon() => (arrowIcon.ActiveSelf, cameraIcon.ActiveSelf) = (IsOpen, !IsOpen);

    void OnHandleAreaClicking(PointerEvent pointer)
    {
        // Do not use the control stick while it closes. The hidden stick would not notice when the player releases it, and the camera would continue to turn.
        if (!IsOpen || isMoving || controlArea.ScreenToLocal(pointer.Position, Canvas.Above(controlArea)?.ViewCamera) is not { } position) return;
        var farthest = (controlArea.Width - handle.Width) / 2;
        isHeld = true;
        handle.AnchoredPosition = position.Length() > farthest ? position.Normalized() * farthest : position;
    }

    void OnHandleAreaClickup()
    {
        isHeld = false;
        handle.AnchoredPosition = Vector2.Zero;
    }

    /// <summary>
    /// Turns the camera while the player pushes the control stick. The farther the player pushes it, the faster the camera turns. The battle speed has no
    /// influence.
    /// </summary>
    void HandleBattleCameraRotate()
    {
        if (CameraSystem.IsCameraMoving) return;
        var (x, y) = (handle.AnchoredPosition.X, handle.AnchoredPosition.Y);
        if (MathF.Abs(y) >= controlThreshold) CameraSystem.RotateAroundXAxis(y * Clock.UnscaledDelta);
        if (MathF.Abs(x) >= controlThreshold) CameraSystem.RotateAroundYAxis(x * Clock.UnscaledDelta);
    }

    /// <summary>Returns the horizontal position on the canvas of a pixel of the screen, in canvas units.</summary>
    float ToCanvasX(Vector2 pixel) => rootUI!.Rect.ScreenToLocal(pixel, Canvas.Above(panel)?.ViewCamera)?.X ?? 0;
}
