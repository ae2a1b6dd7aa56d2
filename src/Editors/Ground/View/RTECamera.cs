namespace RTE;

/// <summary>
/// Free camera of the tools. Right mouse button with W, A, S and D: fly. Alt and left button: move around the target. Middle button: drag to pan, click to
/// centre.
/// Mouse wheel: move closer or away. F: show the selected object. Call <c>RTECamera.Initialize(camera)</c> once, then <c>RTECamera.Update()</c> in each frame.
/// </summary>
public sealed class RTECamera
{
    // Factors from mouse input to camera movement: for each pixel, for each notch of the wheel, and for panning with the middle button.
    const float TurnPerPixel = 0.1f;
    const float StepPerNotch = 0.1f;
    const float Held = 0.5f;

    readonly Transform cameraTrans;
    readonly Camera camera;
    readonly float rotateSpeed = 3;
    readonly float moveSpeed = 0.3f;
    readonly float zoomSpeed = 1;
    float x, y, z;
    Vector2 mouseDownRecord;
    Vector3 originCameraPosition;
    Vector3 originCameraForward;
    float distance;
    float originDistance;
    readonly Vector3 initialPosition;
    readonly Quaternion initialRotation;
    bool isCorrectPosition;
    bool isCorrectRotation;
    Vector3 moveTarget;
    Quaternion rotateTarget = Quaternion.Identity;
    Vector3 targetLookAtPoint;

    /// <summary>True if the mouse button was pressed on a panel. The camera ignores the mouse until the button is released.</summary>
    bool isHeldElsewhere;

    static RTECamera() => Loop.Restarted += static () => (Instance, Enabled) = (null, false);

    RTECamera(Camera camera)
    {
        this.camera = camera;
        cameraTrans = camera.Transform;
        (initialPosition, initialRotation) = (cameraTrans.Position, cameraTrans.Rotation);
        distance = cameraTrans.Position.Length();
        Record();
    }

    public static RTECamera? Instance { get; private set; }

    /// <summary>False if the camera ignores all input.</summary>
    public static bool Enabled { get; set; }

    public static void Initialize(Camera camera) => (Instance, Enabled) = (new RTECamera(camera), true);

    public static void Update()
    {
        if (!Enabled || Questions.AreOpen) return;
        if (Instance is { } gliding && (gliding.isCorrectPosition || gliding.isCorrectRotation))
        {
            if (gliding.isCorrectPosition) gliding.AutoCorrectPosition();
            if (gliding.isCorrectRotation) gliding.AutoCorrectRotation();
            return;
        }
        if (Instance?.IsTaken() == true) return;

        if (Input.WasPressed(Key.MouseRight)) Instance?.Record();
        else if (FindMove() is { } move)
        {
            if (CheckInit()) move(Instance!);
        }
        else if (Input.WasPressed(Key.F)) Focus(RunTimeEditor.SelectionGameObjects);
    }

    /// <summary>Returns the camera movement for the current mouse input; null if there is none.</summary>
    static Action<RTECamera>? FindMove()
    {
        var move = Input.PointerMove * TurnPerPixel;
        var wheel = Input.Wheel.Y * StepPerNotch;
        if (Input.IsDown(Key.MouseRight)) return camera => camera.Fly(move);
        if (Input.IsDown(Key.LeftAlt) || Input.IsDown(Key.RightAlt))
        {
            if (Input.WasPressed(Key.MouseLeft)) return static camera => camera.Record();
            return Input.IsDown(Key.MouseLeft) ? camera => camera.Rotate(move.X, move.Y, camera.distance) : null;
        }
        if (Input.WasPressed(Key.MouseMiddle)) return static camera => camera.Record();
        if (Input.IsDown(Key.MouseMiddle)) return static camera => camera.Pan();
        if (Input.WasReleased(Key.MouseMiddle)) return static camera => camera.CentreOnClick();
        return wheel == 0 ? null : camera => camera.Dolly(wheel);
    }

    /// <summary>Moves the camera to a position from which all these objects are visible. The camera does not turn.</summary>
    public static void Focus(IReadOnlyList<SceneObject>? gameObjects)
    {
        if (Instance is not { } instance || gameObjects is not { Count: > 0 }) return;
        var first = gameObjects[0];
        var (renderers, colliders) = (first.GetAllBelow<Renderer>(), first.GetAllBelow<Collider>());
        var seed = first.Transform.Position + (renderers.Count > 0 ? renderers[0].Bounds.Center : default) + (colliders.Count > 0 ? colliders[0].Bounds.Center : default);
        var box = Bounds.Around(seed / (renderers.Count + colliders.Count + 1), Vector3.Zero);
        foreach (var chosen in gameObjects)
        {
            box = IncludingPlaces(box, chosen);
            foreach (var renderer in chosen.GetAllBelow<Renderer>()) box = box.Including(renderer.Bounds);
            foreach (var collider in chosen.GetAllBelow<Collider>()) box = box.Including(collider.Bounds.Center);
        }
        instance.targetLookAtPoint = box.Center;
        // If the field of view is narrow, the camera needs a larger distance to show all objects.
        instance.distance = box.Size.Length() * MathF.Max(1, 1 / instance.camera.GetVisibleHeight(1));
        instance.moveTarget = box.Center - instance.cameraTrans.Forward * instance.distance;
        instance.isCorrectPosition = true;
    }

    public static void InitializePosition()
    {
        if (Instance is not { } instance) return;
        (instance.moveTarget, instance.isCorrectPosition, instance.targetLookAtPoint) = (instance.initialPosition, true, Vector3.Zero);
    }

    public static void InitializeRotation()
    {
        if (Instance is not { } instance) return;
        (instance.rotateTarget, instance.isCorrectRotation) = (instance.initialRotation, true);
    }

    public static void Release() { }

    static Bounds IncludingPlaces(Bounds box, SceneObject from)
        => from.Transform.Children.Where(static child => child.Object.ActiveSelf).Aggregate(box.Including(from.Transform.Position), static (all, child) => IncludingPlaces(all, child.Object));

    static bool CheckInit()
    {
        if (Instance is not null) return true;
        Log.Error("RTECamera尚未初始化.");
        return false;
    }

    /// <summary>Returns true if a panel uses the mouse, or if the author is typing in an input field. The camera ignores the input then.</summary>
    bool IsTaken()
    {
        var isOver = Hits.First(Input.Pointer) is not null;
        if (Input.WasPressed(Key.MouseLeft) || Input.WasPressed(Key.MouseRight) || Input.WasPressed(Key.MouseMiddle))
        {
            isHeldElsewhere = isOver;
            // A click into the scene leaves the input field. Otherwise, W, A, S and D would type text while they move the camera.
            if (!isOver) InputField.Focused.OrNull()?.Leave();
        }
        var isHeld = Input.IsDown(Key.MouseLeft) || Input.IsDown(Key.MouseRight) || Input.IsDown(Key.MouseMiddle) || Input.WasReleased(Key.MouseMiddle);
        if (isHeld) return isHeldElsewhere;
        return Input.Wheel.Y != 0 ? isOver : InputField.Focused is not null;
    }

    void Record()
    {
        var angles = Angles.FromRotation(cameraTrans.Rotation);
        (x, y, z) = (angles.Y, angles.X, angles.Z);
        (mouseDownRecord, originCameraPosition, originCameraForward, originDistance) = (Input.Pointer, cameraTrans.Position, cameraTrans.Forward, distance);
    }

    void Fly(Vector2 move)
    {
        Rotate(move.X, move.Y, 0);
        var step = distance * moveSpeed * Clock.FixedStep;
        if (Input.IsDown(Key.W)) cameraTrans.Position += cameraTrans.Forward * step;
        if (Input.IsDown(Key.S)) cameraTrans.Position -= cameraTrans.Forward * step;
        if (Input.IsDown(Key.A)) cameraTrans.Position -= cameraTrans.Right * step;
        if (Input.IsDown(Key.D)) cameraTrans.Position += cameraTrans.Right * step;
    }

    void Pan()
    {
        var way = Vector3.Transform(new Vector3(mouseDownRecord - Input.Pointer, 0), cameraTrans.Rotation);
        var goal = originCameraPosition + way * (Held * Math.Clamp(distance * 0.1f, 0.001f, 500) * Clock.FixedStep);
        cameraTrans.Position = Vector3.Lerp(cameraTrans.Position, goal, 0.5f);
    }

    void CentreOnClick()
    {
        if (Vector3.Distance(cameraTrans.Position, originCameraPosition) > 0.01f || Physics.Cast(camera.ScreenToRay(Input.Pointer)) is not { } hit)
            return;
        distance = Vector3.Distance(cameraTrans.Position, hit.Point);
        (moveTarget, targetLookAtPoint, isCorrectPosition) = (hit.Point - cameraTrans.Forward * distance, hit.Point, true);
    }

    void Dolly(float wheel)
    {
        var step = wheel * Math.Clamp(distance, 0.8f, 500) * zoomSpeed;
        cameraTrans.Position += cameraTrans.Forward * step;
        distance = Math.Max(distance - step, 0);
    }

    void Rotate(float axisX, float axisY, float away)
    {
        // On a wide screen, horizontal mouse movement turns the camera faster.
        var aspect = Screen.Width / Screen.Height;
        // If the camera is upside down, reverse the directions. Its roll angle <c>z</c> is then between 90 and 270 degrees.
        var sign = z is > 90 and < 270 ? -1 : 1;
        x += sign * rotateSpeed * axisX * aspect;
        y -= sign * rotateSpeed * axisY;
        cameraTrans.Rotation = Angles.ToRotation(new Vector3(y, x, z));
        if (away != 0) cameraTrans.Position = originCameraPosition + originCameraForward * originDistance - cameraTrans.Forward * away;
    }

    void AutoCorrectPosition()
    {
        cameraTrans.Position = Vector3.Lerp(cameraTrans.Position, moveTarget, 0.2f);
        if (Vector3.Distance(cameraTrans.Position, moveTarget) >= 0.001f) return;
        isCorrectPosition = false;
        distance = Vector3.Distance(cameraTrans.Position, targetLookAtPoint);
        Record();
    }

    void AutoCorrectRotation()
    {
        cameraTrans.Rotation = Quaternion.Slerp(cameraTrans.Rotation, rotateTarget, 0.2f);
        if (MathF.Abs(Quaternion.Dot(cameraTrans.Rotation, rotateTarget)) <= 0.999f) return;
        isCorrectRotation = false;
        Record();
    }
}
