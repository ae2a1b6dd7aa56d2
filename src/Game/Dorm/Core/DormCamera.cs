namespace Kelto.DormScene;

/// <summary>
/// Moves the view of the room: a finger takes hold of it and pulls, two fingers or the wheel bring it nearer. It goes from place to place, and up to
/// whoever the player turns to.
/// </summary>
public sealed partial class DormCamera : IGameSystem, IUpdatable
{
    /// <summary>In pixels: a finger that moves no farther means what lies under it, and not the view.</summary>
    const float LongestTap = 50;

    /// <summary>The part of the screen at each edge that pulls the view along while somebody is carried there, and how much faster than usual.</summary>
    const float Border = 0.1f, EdgePace = 4;

    /// <summary>How far the view turns with each unit to the side, so that one sees round things.</summary>
    const float DegreesAside = 4;

    /// <summary>Where people's faces are seen from afar: what is there stays there when the view comes nearer.</summary>
    static readonly Vector2 people = new(0.5f, 0.47f);

    /// <summary>How near one is at first: people matter more than the ceiling.</summary>
    const float Nearness = 0.11f;

    const float Pace = 12, ZoomPace = 14;

    Camera mainCam = null!;
    DormCameraData cameraData = null!;
    Transform camAnchor = null!;
    CamUI? camUI;
    int oriCullingMask;
    Vector2 screen;

    float maxFov, minFov, deployFov, maxX;
    bool isDeployMode, isModifyPos;

    /// <summary>How far the view has been pulled from its place.</summary>
    Vector2 camXY;

    /// <summary>By how many degrees the view is still to widen, and the pixel where all stays where it is.</summary>
    float zoomLeft;
    Vector2 zoomPoint;

    /// <summary>Where the camera is on its way, and how it is turned.</summary>
    Glide place, turn;

    /// <summary>The finger that can move the view; null for none, or several.</summary>
    int? finger;
    Vector2 m_T0StartPos, m_T0ScreenPos;
    bool UIblocked, enoughDist;
    float touchDist;

    /// <summary>Whether the player moves the view. Whoever moves the camera by other means switches that off.</summary>
    public bool PlayerCtrlOn
    {
        get;
        // Somebody may have begun to furnish while the view was still on its way back.
        set => (field, place, turn, zoomLeft) = (value, default, default, value && isDeployMode ? AtHome - mainCam.FieldOfView : 0);
    }

    /// <summary>From which of its three places the room is seen.</summary>
    public int viewPosSwitch { get; private set; }

    /// <summary>How near the view is, from 0 to 1.</summary>
    public float curFovRatio
    {
        get => (Widest - mainCam.FieldOfView) / (Widest - minFov);
        set => Zoom(float.Lerp(Widest, minFov, value), Screen.Size * people);
    }

    float Widest => isDeployMode ? deployFov : maxFov;

    /// <summary>In the middle of its place.</summary>
    Vector2 Middle => new(0, cameraData.oriY);

    float AtHome => isDeployMode ? deployFov : float.Lerp(maxFov, minFov, Nearness);

    public Task Initialize()
    {
        mainCam = Camera.Main!;
        cameraData = mainCam.Get<DormCameraData>()!;
        oriCullingMask = mainCam.Mask;
        camAnchor = new SceneObject("camAnchor").Transform;
        UpdateCameraData();
        (mainCam.Transform.Position, mainCam.Transform.Rotation) = (camAnchor.Position, camAnchor.Rotation);
        SetFov(AtHome);
        (camXY, PlayerCtrlOn) = (Middle, true);
        return Task.CompletedTask;
    }

    public void Update()
    {
        if (screen != Screen.Size) UpdateCameraData();
        if (!PlayerCtrlOn) return;
        PlayerControl();
        KeyBoardInput();
        KeepInRoom();
        FrameFaces();
        KeepInRoom();
        GlideTo(Goal.Place, Goal.Turn);
    }

    /// <summary>Goes to a place, however far the view has been pulled aside.</summary>
    /// <param name="useModifyPos">One of the places for furnishing.</param>
    public void SwitchCamPos(int posSwitch, bool useModifyPos)
    {
        (viewPosSwitch, isModifyPos) = (posSwitch is 1 or 2 ? posSwitch : 0, useModifyPos);
        var marker = cameraData.camPos[useModifyPos ? viewPosSwitch + 3 : viewPosSwitch].Transform;
        (camAnchor.Position, camAnchor.Rotation) = (marker.Position, marker.Rotation);
        if (viewPosSwitch == 0 && !useModifyPos) camAnchor.Position = cameraData.Adapt(marker.Position, cameraData.narrowPlace);
        camUI.OrNull()?.UpdatePosDot(viewPosSwitch);
    }

    public void BtnSwitchCamPos() => SwitchCamPos(viewPosSwitch + 1, false);

    /// <summary>Back to the middle of its place, as near as at first.</summary>
    /// <param name="isDeploy">Whether the room is being furnished.</param>
    public void ResetCamToAnchor(bool isDeploy)
    {
        (isDeployMode, camXY, zoomPoint) = (isDeploy, Middle, Screen.Size / 2);
        zoomLeft = AtHome - mainCam.FieldOfView;
    }

    /// <summary>Sees again what it has seen at first.</summary>
    public void SetCullingMaskBack() => mainCam.Mask = oriCullingMask;

    public void InitCamUI(CamUI target)
    {
        camUI = target;
        target.UpdatePosDot(viewPosSwitch);
    }

    public float SetFov(float value) => mainCam.FieldOfView = value;

    /// <summary>Adapts the view to the shape of the screen.</summary>
    void UpdateCameraData()
    {
        screen = Screen.Size;
        cameraData.Init();
        (maxFov, minFov) = (cameraData.Adapt(cameraData.maxFov, cameraData.narrowMaxFov), cameraData.Adapt(cameraData.minFov, cameraData.narrowMinFov));
        (deployFov, maxX) = (cameraData.Adapt(cameraData.deployFov, cameraData.narrowDeployFov), cameraData.Adapt(cameraData.maxX, cameraData.narrowMaxX));
        (zoomLeft, zoomPoint) = (MathF.Min(Widest - mainCam.FieldOfView, 0), Screen.Size / 2);
        SwitchCamPos(viewPosSwitch, isModifyPos);
    }

    void PlayerControl()
    {
        if (Input.Touches is [var touch]) Follow(touch);
        else finger = null;
        if (Input.Touches is [var first, var second]) Pinch(first, second);
    }

    void Follow(Touch touch)
    {
        // On a slow machine one finger may leave and another come within a frame.
        if (finger != touch.Finger || touch.Phase == TouchPhase.Began)
        {
            (finger, enoughDist, UIblocked) = (touch.Finger, false, Hits.First(touch.Position) is not null);
            m_T0StartPos = m_T0ScreenPos = touch.Position;
        }
        if (UIblocked || touch.Phase == TouchPhase.Ended) return;

        if (Core.GetSystem<InteractSystem>() is { IsGrabbingCharacter: true }) FollowEdge(touch.Position / Screen.Size);
        else if (Core.GetSystem<PlacementSystem>() is not { bModifyGhosthit: true })
        {
            enoughDist |= Vector2.Distance(touch.Position, m_T0StartPos) > LongestTap;
            if (enoughDist) Pull(touch.Position - m_T0ScreenPos);
        }
        m_T0ScreenPos = touch.Position;
    }

    /// <summary>What is in the middle of the room stays under the finger.</summary>
    void Pull(Vector2 pixels)
    {
        var distance = camAnchor.Position.Length();
        var way = pixels * mainCam.GetVisibleHeight(distance) / Screen.Size.Y;
        camXY -= way with { X = way.X / (1 + distance * MathF.Tan(DegreesAside * MathF.PI / 180)) };
    }

    /// <summary>What is seen at a pixel stays there.</summary>
    void Zoom(float fieldOfView, Vector2 pixel)
    {
        var aside = pixel - Screen.Size / 2;
        Pull(-aside);
        SetFov(Math.Clamp(fieldOfView, minFov, Widest));
        Pull(aside);
        isNewlyNear = true;
    }

    /// <param name="at">As shares of the screen.</param>
    void FollowEdge(Vector2 at)
    {
        camXY += new Vector2(Side(at.X), Side(at.Y)) * EdgePace * cameraData.moveSpeed * Clock.Delta;

        static int Side(float share) => share < Border ? -1 : share > 1 - Border ? 1 : 0;
    }

    void Pinch(Touch first, Touch second)
    {
        var before = touchDist;
        touchDist = Math.Max(Vector2.Distance(first.Position, second.Position), 1);
        if (IsHeld(first) && IsHeld(second)) Zoom(mainCam.FieldOfView * before / touchDist, (first.Position + second.Position) / 2);

        static bool IsHeld(Touch touch) => touch.Phase is TouchPhase.Moved or TouchPhase.Stationary;
    }

    /// <summary>The wheel brings the view nearer, X takes it to the next place and Z back to the middle.</summary>
    void KeyBoardInput()
    {
        if (Input.Wheel.Y != 0 && Hits.First(Input.Pointer) is null)
            (zoomLeft, zoomPoint) = (zoomLeft - Input.Wheel.Y * cameraData.zoomSpeed, Input.Pointer);
        if (MathF.Abs(zoomLeft) > 0.001f)
        {
            var step = zoomLeft * (1 - MathF.Exp(-ZoomPace * Clock.Delta));
            zoomLeft -= step;
            Zoom(mainCam.FieldOfView + step, zoomPoint);
        }

        if (InputField.Focused.OrNull() is not null || isDeployMode) return;
        if (Input.WasPressed(Key.X)) BtnSwitchCamPos();
        if (Input.WasPressed(Key.Z)) camXY = Middle;
    }

    /// <summary>Where the view is going, and how it is turned there.</summary>
    (Vector3 Place, Quaternion Turn) Goal
    {
        get
        {
            var turned = Angles.About(Vector3.UnitY, camXY.X * DegreesAside) * camAnchor.Rotation;
            var aside = Vector3.Transform(new Vector3(camXY.X, camXY.Y - cameraData.oriY, 0), cameraData.RotateMode ? turned : camAnchor.Rotation);
            return (camAnchor.Position + aside, turned);
        }
    }

    /// <summary>The nearer the view, the farther it can be pulled about.</summary>
    void KeepInRoom()
    {
        // On its way from another place, or in a window that had another shape, the view may still be wider.
        var rest = MathF.Max(Widest - mainCam.FieldOfView, 0);
        var whole = Widest + cameraData.maxFovOffset - minFov;
        var side = (rest + cameraData.maxFovOffset) / whole * maxX;
        var lowest = float.Lerp(cameraData.oriY, cameraData.minY, rest / whole);
        var highest = float.Lerp(cameraData.oriY, cameraData.maxY, rest / whole);
        camXY = new Vector2(Math.Clamp(camXY.X, -side, side), Math.Clamp(camXY.Y, lowest, highest));
    }

    void GlideTo(Vector3 position, Quaternion rotation)
    {
        var eye = mainCam.Transform;
        (place.Value, turn.Value) = (new Vector4(eye.Position, 0), AsVector(eye.Rotation));
        place.Advance(new Vector4(position, 0), Pace, Clock.Delta);
        // The same turn can be written with either sign.
        turn.Advance(AsVector(rotation) * (Quaternion.Dot(rotation, eye.Rotation) < 0 ? -1 : 1), Pace, Clock.Delta);
        eye.Position = new Vector3(place.Value.X, place.Value.Y, place.Value.Z);
        eye.Rotation = Quaternion.Normalize(new Quaternion(turn.Value.X, turn.Value.Y, turn.Value.Z, turn.Value.W));

        static Vector4 AsVector(Quaternion rotation) => new(rotation.X, rotation.Y, rotation.Z, rotation.W);
    }
}
