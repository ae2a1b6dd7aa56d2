namespace Kelto.BattleScene;

/// <summary>
/// How the player turns the camera without touching the field: a tap on the tab shows the field from above and back again,
/// and whoever pulls the tab out finds a stick behind it.
/// </summary>
public sealed class ManualControlUI : BattlePanel
{
    /// <summary>So far the tab has to be pulled.</summary>
    const float dragLengthLimit = 200;

    /// <summary>So long the stick waits for the player, after it was pulled out and after she has used it.</summary>
    const float firstTimeLimit = 3, otherTimeLimit = 4;

    /// <summary>Who pushes the stick up does not want to turn aside as well.</summary>
    const float controlThreshold = 5;

    const float HighView = 65;

    RectTransform panel = null!, controlArea = null!, handle = null!;
    Button cameraBtn = null!;
    SceneObject cameraSign = null!, arrowSign = null!;
    float restingPlace, timeLeft;

    /// <summary>From where the field is seen after it was shown from above.</summary>
    float originAngle = 40;

    bool isEnabled = true, isMoving, isHeld, hidesWhenClosed;

    /// <summary>The stick can be used.</summary>
    public bool IsOpen { get; private set; }

    static BattleCameraSystem Eyes => Core.GetSystem<BattleCameraSystem>()!;

    public override async Task Initialize(SceneObject uiCanvas)
    {
        await base.Initialize(uiCanvas);
        (panel, controlArea, handle) = (Find("").Rect, Find("/ControlArea").Rect, Find("/ControlArea/Handle").Rect);
        (cameraBtn, cameraSign, arrowSign) = (Find("/CameraBtn").Get<Button>()!, Find("/CameraBtn/Camera"), Find("/CameraBtn/Arrow"));
        restingPlace = panel.AnchoredPosition.X;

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

    /// <summary>Lets the player use the tab, or not while others act.</summary>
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

    /// <summary>Whoever has pulled out the stick sees it go back first.</summary>
    public override void Hide(bool FadeOut)
    {
        hidesWhenClosed = IsOpen;
        if (IsOpen) TurnManualInputOff(0.8f);
        else base.Hide(FadeOut);
    }

    void OnCameraBtnClick()
    {
        if (IsOpen) TurnManualInputOff(1);
        // A new turn may have led it down again.
        else if (Eyes.Pose.Pitch < HighView - 1) originAngle = Eyes.StartRotateAroundXAxis(HighView);
        else Eyes.StartRotateAroundXAxis(originAngle);
    }

    void OnCameraBtnDrag(PointerEvent pointer)
    {
        if (IsOpen || isMoving || !isEnabled) return;
        var pulled = PlaceOf(pointer.Position) - PlaceOf(pointer.PressPosition);
        panel.AnchoredPosition = panel.AnchoredPosition with { X = Math.Clamp(restingPlace + pulled, restingPlace, 0) };
        if (pulled >= dragLengthLimit) TurnManualInputOn(0.3f);
    }

    void OnCameraBtnEndDrag()
    {
        if (!IsOpen && !isMoving) Slide(restingPlace, 0.5f, null);
    }

    void TurnManualInputOn(float setTime) => Slide(0, setTime, () =>
    {
        (IsOpen, timeLeft) = (true, firstTimeLimit);
        ShowSign();
    });

    void TurnManualInputOff(float setTime)
    {
        OnHandleAreaClickup();
        Slide(restingPlace, setTime, () =>
        {
            IsOpen = false;
            ShowSign();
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

    void ShowSign() => (arrowSign.ActiveSelf, cameraSign.ActiveSelf) = (IsOpen, !IsOpen);

    void OnHandleAreaClicking(PointerEvent pointer)
    {
        // Who still holds it while it goes back has let go of it: once hidden, it hears of no release.
        if (!IsOpen || isMoving || controlArea.ScreenToLocal(pointer.Position, Canvas.Above(controlArea)?.ViewCamera) is not { } place) return;
        var farthest = (controlArea.Width - handle.Width) / 2;
        isHeld = true;
        handle.AnchoredPosition = place.Length() > farthest ? place.Normalized() * farthest : place;
    }

    void OnHandleAreaClickup()
    {
        isHeld = false;
        handle.AnchoredPosition = Vector2.Zero;
    }

    /// <summary>The farther the stick is from its middle, the faster the camera turns, at any speed of the battle.</summary>
    void HandleBattleCameraRotate()
    {
        if (Eyes.IsCameraMoving) return;
        var (x, y) = (handle.AnchoredPosition.X, handle.AnchoredPosition.Y);
        if (MathF.Abs(y) >= controlThreshold) Eyes.RotateAroundXAxis(y * Clock.UnscaledDelta);
        if (MathF.Abs(x) >= controlThreshold) Eyes.RotateAroundYAxis(x * Clock.UnscaledDelta);
    }

    /// <summary>How far to the right a pixel is, in units of the interface.</summary>
    float PlaceOf(Vector2 pixel) => rootUI!.Rect.ScreenToLocal(pixel, Canvas.Above(panel)?.ViewCamera)?.X ?? 0;
}
