namespace Kelto.DormScene;

/// <summary>
/// Camera of the dormitory room. The player drags the view with one finger, and zooms with two fingers or the mouse wheel. The camera also switches between
/// three positions and moves to a character.
/// </summary>
public sealed partial class DormCamera : IGameSystem, IUpdatable
{
    /// <summary>Maximum movement of a tap, in pixels. After a longer movement, the touch drags the view.</summary>
    const float MaxTapDistance = 50;

    /// <summary>Width of the screen edges that scroll the view while the player holds a character there, as a fraction of the screen size.</summary>
    const float ScreenEdge = 0.1f;

    /// <summary>
    /// Speed at which the view scrolls while the player holds a character at the screen edge, as a multiple of <see cref="DormCameraData.moveSpeed"/>.
    /// </summary>
    const float ScreenEdgeSpeed = 4;

    /// <summary>
    /// Rotation of the camera for each world unit that the player drags the view sideways, in degrees. Because of this rotation, the player sees objects from
    /// the side.
    /// </summary>
    const float DegreesPerUnit = 4;

    /// <summary>
    /// Point of the image that does not move when the slider changes the zoom, as fractions of the screen size. In the widest view, the characters' faces are
    /// there.
    /// </summary>
    static readonly Vector2 zoomCenter = new(0.5f, 0.47f);

    /// <summary>Initial zoom, from 0 to 1. It shows more of the characters and less of the ceiling.</summary>
    const float InitialZoom = 0.11f;

    const float MoveSpeed = 12, ZoomSpeed = 14;

    Camera mainCam = null!;
    DormCameraData cameraData = null!;
    Transform camAnchor = null!;
    CamUI? camUI;
    int oriCullingMask;
    Vector2 screen;

    float maxFov, minFov, deployFov, maxX;
    bool isDeployMode, isModifyPos;

    /// <summary>Offset of the view that the player has dragged, in world units. Its Y includes <see cref="DormCameraData.oriY"/>.</summary>
    Vector2 camXY;

    /// <summary>Remaining change of the field of view during a smooth zoom, in degrees.</summary>
    float remainingZoom;

    /// <summary>Pixel that does not move during a smooth zoom.</summary>
    Vector2 zoomPixel;

    /// <summary>Smooth movement of the camera position.</summary>
    DampedValue glidingPosition;

    /// <summary>Smooth movement of the camera rotation, as a quaternion.</summary>
    DampedValue glidingRotation;

    /// <summary>Touch that can drag the view; null if there is no touch or more than one.</summary>
    int? dragTouch;
    Vector2 m_T0StartPos, m_T0ScreenPos;
    bool UIblocked, enoughDist;
    float touchDist;

    /// <summary>True while the player can move the camera. Set it to false before other code moves the camera.</summary>
    public bool PlayerCtrlOn
    {
        get;
        set
        {
            if (field && !value) storedFOV = mainCam.FieldOfView;
            // Return to the player's zoom. It changes if the player opens the furniture editor or resizes the window while other code is moving the camera.
            remainingZoom = value ? (isDeployMode ? InitialFov : storedFOV) - mainCam.FieldOfView : 0;
            (field, glidingPosition, glidingRotation) = (value, default, default);
        }
    }

    /// <summary>Index of the current camera position, from 0 to 2.</summary>
    public int viewPosSwitch { get; private set; }

    /// <summary>Zoom from 0 (widest view) to 1 (closest view).</summary>
    public float curFovRatio
    {
        get => (CurrentMaxFov - mainCam.FieldOfView) / (CurrentMaxFov - minFov);
        set => Zoom(float.Lerp(CurrentMaxFov, minFov, value), Screen.Size * zoomCenter);
    }

    float CurrentMaxFov => isDeployMode ? deployFov : maxFov;

    /// <summary>Initial offset of the view, in world units. Dragging the view changes the offset.</summary>
    Vector2 InitialOffset => new(0, cameraData.oriY);

    float InitialFov => isDeployMode ? deployFov : float.Lerp(maxFov, minFov, InitialZoom);

    public Task Initialize()
    {
        mainCam = Camera.Main!;
        cameraData = mainCam.Get<DormCameraData>()!;
        oriCullingMask = mainCam.Mask;
        camAnchor = new SceneObject("camAnchor").Transform;
        UpdateCameraData();
        (mainCam.Transform.Position, mainCam.Transform.Rotation) = (camAnchor.Position, camAnchor.Rotation);
        storedFOV = SetFov(InitialFov);
        (camXY, PlayerCtrlOn) = (InitialOffset, true);
        return Task.CompletedTask;
    }

    public void Update()
    {
        if (screen != Screen.Size) UpdateCameraData();
        if (!PlayerCtrlOn) return;
        PlayerControl();
        KeyBoardInput();
        LimitOffset();
        KeepHeadsVisible();
        LimitOffset();
        GlideTo(Target.Place, Target.Turn);
    }

    /// <summary>Moves the camera to one of its positions. The offset that the player has dragged stays.</summary>
    /// <param name="posSwitch">0, 1 or 2. Any other number means 0.</param>
    /// <param name="useModifyPos">True for the positions of the furniture editor.</param>
    public void SwitchCamPos(int posSwitch, bool useModifyPos)
    {
        (viewPosSwitch, isModifyPos) = (posSwitch is 1 or 2 ? posSwitch : 0, useModifyPos);
        var marker = cameraData.camPos[useModifyPos ? viewPosSwitch + 3 : viewPosSwitch].Transform;
        (camAnchor.Position, camAnchor.Rotation) = (marker.Position, marker.Rotation);
        if (viewPosSwitch == 0 && !useModifyPos) camAnchor.Position = cameraData.Adapt(marker.Position, cameraData.narrowPosition);
        camUI.OrNull()?.UpdatePosDot(viewPosSwitch);
    }

    public void BtnSwitchCamPos() => SwitchCamPos(viewPosSwitch + 1, false);

    /// <summary>Resets the dragged offset and the zoom.</summary>
    /// <param name="isDeploy">True for the zoom of the furniture editor.</param>
    public void ResetCamToAnchor(bool isDeploy)
    {
        (isDeployMode, camXY, zoomPixel) = (isDeploy, InitialOffset, Screen.Size / 2);
        remainingZoom = InitialFov - mainCam.FieldOfView;
    }

    /// <summary>Makes the camera show the same layers as when the scene opened. The close view hides some of them.</summary>
    public void SetCullingMaskBack() => mainCam.Mask = oriCullingMask;

    public void InitCamUI(CamUI target)
    {
        camUI = target;
        target.UpdatePosDot(viewPosSwitch);
    }

    public float SetFov(float value) => mainCam.FieldOfView = value;

    /// <summary>Applies the camera settings for the current aspect ratio of the screen. The zoom, as a fraction of its range, stays the same.</summary>
    void UpdateCameraData()
    {
        var fieldOfView = PlayerCtrlOn ? mainCam.FieldOfView + remainingZoom : storedFOV;
        var zoom = Math.Clamp((CurrentMaxFov - fieldOfView) / (CurrentMaxFov - minFov), 0, 1);
        screen = Screen.Size;
        cameraData.Init();
        (maxFov, minFov) = (cameraData.Adapt(cameraData.maxFov, cameraData.narrowMaxFov), cameraData.Adapt(cameraData.minFov, cameraData.narrowMinFov));
        (deployFov, maxX) = (cameraData.Adapt(cameraData.deployFov, cameraData.narrowDeployFov), cameraData.Adapt(cameraData.maxX, cameraData.narrowMaxX));
        storedFOV = float.Lerp(CurrentMaxFov, minFov, zoom);
        (remainingZoom, zoomPixel) = (storedFOV - mainCam.FieldOfView, Screen.Size / 2);
        SwitchCamPos(viewPosSwitch, isModifyPos);
        // Update the close view of a character if it is open. In a narrow window, the old field of view would cut off the character's arms.
        if (mainCam.Transform.Position == FocusPosition) SetFov(FocusFov);
    }

    void PlayerControl()
    {
        if (Input.Touches is [var touch]) HandleTouch(touch);
        else dragTouch = null;
        if (Input.Touches is [var first, var second]) Pinch(first, second);
    }

    void HandleTouch(Touch touch)
    {
        // On a slow machine, one finger can leave the screen and another one can touch it in the same frame. Start a new drag then.
        if (dragTouch != touch.Finger || touch.Phase == TouchPhase.Began)
        {
            (dragTouch, enoughDist, UIblocked) = (touch.Finger, false, Hits.First(touch.Position) is not null);
            m_T0StartPos = m_T0ScreenPos = touch.Position;
        }
        if (UIblocked || touch.Phase == TouchPhase.Ended) return;

        if (Core.GetSystem<InteractSystem>() is { IsGrabbingCharacter: true }) ScrollAtEdge(touch.Position / Screen.Size);
        else if (Core.GetSystem<PlacementSystem>() is not { bModifyGhosthit: true })
        {
            enoughDist |= Vector2.Distance(touch.Position, m_T0StartPos) > MaxTapDistance;
            if (enoughDist) Drag(touch.Position - m_T0ScreenPos);
        }
        m_T0ScreenPos = touch.Position;
    }

    /// <summary>Moves the view by this many pixels. At the distance of the room's center, objects stay under the finger.</summary>
    void Drag(Vector2 pixels)
    {
        var distance = camAnchor.Position.Length();
        var offset = pixels * mainCam.GetVisibleHeight(distance) / Screen.Size.Y;
        camXY -= offset with { X = offset.X / (1 + distance * MathF.Tan(DegreesPerUnit * MathF.PI / 180)) };
    }

    /// <summary>Changes the field of view. The object at this pixel stays at its position on the screen.</summary>
    /// <param name="fieldOfView">New field of view, in degrees.</param>
    void Zoom(float fieldOfView, Vector2 pixel)
    {
        var fromCenter = pixel - Screen.Size / 2;
        Drag(-fromCenter);
        SetFov(Math.Clamp(fieldOfView, minFov, CurrentMaxFov));
        Drag(fromCenter);
        hasZoomChanged = true;
    }

    /// <summary>Scrolls the view while the player holds a character near the edge of the screen.</summary>
    /// <param name="at">Position of the touch, as fractions of the screen size.</param>
    void ScrollAtEdge(Vector2 at)
    {
        camXY += new Vector2(Side(at.X), Side(at.Y)) * ScreenEdgeSpeed * cameraData.moveSpeed * Clock.Delta;

        static int Side(float fraction) => fraction < ScreenEdge ? -1 : fraction > 1 - ScreenEdge ? 1 : 0;
    }

    void Pinch(Touch first, Touch second)
    {
        var oldDistance = touchDist;
        touchDist = Math.Max(Vector2.Distance(first.Position, second.Position), 1);
        if (IsHeld(first) && IsHeld(second)) Zoom(mainCam.FieldOfView * oldDistance / touchDist, (first.Position + second.Position) / 2);

        static bool IsHeld(Touch touch) => touch.Phase is TouchPhase.Moved or TouchPhase.Stationary;
    }

    /// <summary>Handles the mouse wheel (zoom), the X key (next camera position) and the Z key (reset the offset).</summary>
    void KeyBoardInput()
    {
        if (Input.Wheel.Y != 0 && Hits.First(Input.Pointer) is null)
            (remainingZoom, zoomPixel) = (remainingZoom - Input.Wheel.Y * cameraData.zoomSpeed, Input.Pointer);
        if (MathF.Abs(remainingZoom) > 0.001f)
        {
            var target = Math.Clamp(mainCam.FieldOfView + remainingZoom, minFov, CurrentMaxFov);
            Zoom(float.Lerp(target, mainCam.FieldOfView, MathF.Exp(-ZoomSpeed * Clock.Delta)), zoomPixel);
            remainingZoom = target - mainCam.FieldOfView;
        }

        if (InputField.Focused.OrNull() is not null || isDeployMode) return;
        if (Input.WasPressed(Key.X)) BtnSwitchCamPos();
        if (Input.WasPressed(Key.Z)) camXY = InitialOffset;
    }

    /// <summary>Position and rotation that the camera moves toward.</summary>
    (Vector3 Place, Quaternion Turn) Target
    {
        get
        {
            var rotation = Angles.AroundAxis(Vector3.UnitY, camXY.X * DegreesPerUnit) * camAnchor.Rotation;
            var offset = Vector3.Transform(new Vector3(camXY.X, camXY.Y - cameraData.oriY, 0), cameraData.RotateMode ? rotation : camAnchor.Rotation);
            return (camAnchor.Position + offset, rotation);
        }
    }

    /// <summary>Limits the dragged offset. The closer the view, the farther the player can drag it.</summary>
    void LimitOffset()
    {
        // While the camera moves back, or after the window has changed its shape, the view can be wider than the maximum. Treat this like the widest view.
        var zoom = MathF.Max(CurrentMaxFov - mainCam.FieldOfView, 0);
        var zoomRange = CurrentMaxFov + cameraData.maxFovOffset - minFov;
        var side = (zoom + cameraData.maxFovOffset) / zoomRange * maxX;
        var lowest = float.Lerp(cameraData.oriY, cameraData.minY, zoom / zoomRange);
        var highest = float.Lerp(cameraData.oriY, cameraData.maxY, zoom / zoomRange);
        camXY = new Vector2(Math.Clamp(camXY.X, -side, side), Math.Clamp(camXY.Y, lowest, highest));
    }

    void GlideTo(Vector3 position, Quaternion rotation)
    {
        var eye = mainCam.Transform;
        (glidingPosition.Value, glidingRotation.Value) = (new Vector4(eye.Position, 0), AsVector(eye.Rotation));
        glidingPosition.Advance(new Vector4(position, 0), MoveSpeed, Clock.Delta);
        // A quaternion and its negative are the same rotation. Use the closer one.
        glidingRotation.Advance(AsVector(rotation) * (Quaternion.Dot(rotation, eye.Rotation) < 0 ? -1 : 1), MoveSpeed, Clock.Delta);
        eye.Position = new Vector3(glidingPosition.Value.X, glidingPosition.Value.Y, glidingPosition.Value.Z);
        eye.Rotation = Quaternion.Normalize(new Quaternion(glidingRotation.Value.X, glidingRotation.Value.Y, glidingRotation.Value.Z, glidingRotation.Value.W));

        static Vector4 AsVector(Quaternion rotation) => new(rotation.X, rotation.Y, rotation.Z, rotation.W);
    }
}
