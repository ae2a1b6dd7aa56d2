/*
 * Connects the panels of the page with the battle camera, its parent object and the CameraData
 * that stores their pose. SetupTargetGameObject must run before SetBack and Preview, because the
 * camera fields are null until then. It puts the stored pose into the scene and gives the panels
 * their targets. From then on Preview moves the editor's camera in each frame and copies the pose
 * from the scene back into the data.
 */
namespace RTE.BattleSceneEditor;

/// <summary>Page for the battle camera of an arena. While the page is open, the editor's camera follows the battle camera.</summary>
public sealed class ObjectDataSettingUIStruct
{
    /// <summary>
    /// Range lets the position sliders run from -50 to 50. The rates are multiplied by the frame
    /// time: a Clock.Delta of 0.02 covers 0.2 of the remaining turn and 0.5 of the remaining way.
    /// </summary>
    const float Range = 50, TurnRate = 10, MoveRate = 25;

    readonly SceneObject gameObject;
    readonly SceneObject editorMainCam;
    readonly SceneObject camDataBaseUI;
    readonly SceneObject autoCamUI;
    readonly Dropdown dataTypeDropdown;
    SceneObject? bsMainCam;
    SceneObject? camManagerObj;
    CameraData? camData;
    readonly TransfromControlUIStruct posControlUIStruct;
    readonly TransfromControlUIStruct rotControlUIStruct;
    readonly CameraDistanceUIStruct distanceUIStruct;
    readonly CameraAutoMoveUIStruct autoMoveUIStruct;
    readonly Button ButtonEndEdit;
    readonly Button ButtonCancelChange;

    public ObjectDataSettingUIStruct(SceneObject setUIObject)
    {
        gameObject = setUIObject;
        editorMainCam = Scenes.FindObject("EditorCamera")!;
        (camDataBaseUI, autoCamUI) = (gameObject.Child("CameraBaseData")!, gameObject.Child("CameraAutoMovement")!);
        dataTypeDropdown = gameObject.Child("DataType/Dropdown")!.Get<Dropdown>()!;
        ButtonEndEdit = gameObject.Child("RightBtnGroup/ButtonEndEdit")!.Get<Button>()!;
        ButtonCancelChange = gameObject.Child("RightBtnGroup/ButtonCancelChange")!.Get<Button>()!;
        // Called directly once, so that only one of the two groups is visible before the author
        // touches the dropdown. It needs both group fields, which are set above.
        OnDataTypeValueChanged(0);
        dataTypeDropdown.Changed += OnDataTypeValueChanged;
        posControlUIStruct = new(camDataBaseUI.Child("SettingsGroup/Position")!, true);
        rotControlUIStruct = new(camDataBaseUI.Child("SettingsGroup/Rotation")!, false);
        distanceUIStruct = new(gameObject);
        autoMoveUIStruct = new(gameObject);
    }

    public bool ActiveSelf => gameObject.ActiveSelf;

    public void SetActive(bool active) => gameObject.ActiveSelf = active;

    /// <summary>
    /// Each call adds another handler and keeps the earlier ones, so a second call makes one click
    /// run both actions. A null action is accepted and does nothing.
    /// </summary>
    public void SetButtonEndEditListener(Action? action) => ButtonEndEdit.Clicked += () => action?.Invoke();

    public void SetButtonCancelChangeListener(Action? action) => ButtonCancelChange.Clicked += () => action?.Invoke();

    public void SetupTargetGameObject(SceneObject setCamManagerObj, SceneObject setDataObj)
    {
        (camManagerObj, bsMainCam, camData) = (setCamManagerObj, setCamManagerObj.Child("Main Camera")!, setDataObj.Get<CameraData>()!);
        // Read before the stored pose is applied below, so the editor's camera starts where the
        // battle camera was and Preview moves it from there.
        editorMainCam.Transform.Position = bsMainCam.Transform.Position;
        editorMainCam.Transform.Rotation = bsMainCam.Transform.Rotation;
        // The stored pose must be in the scene before the panels get their targets, because they
        // read their values from the transforms.
        camManagerObj.Transform.Position = camData.CameraParentStartPosition;
        bsMainCam.Transform.WorldAngles = camData.CameraStartRotation;
        // Must come before the target is set, because the slider positions depend on the range:
        // with 50, a coordinate of 25 puts the slider at 0.75.
        posControlUIStruct.SetupPositionRange(Range);
        posControlUIStruct.SetupTargetGameObject(camManagerObj, null);
        rotControlUIStruct.SetupTargetGameObject(bsMainCam, null);
        distanceUIStruct.SetupTargetGameObject(bsMainCam, setDataObj);
        autoMoveUIStruct.SetupTargetGameObject(bsMainCam, setDataObj);
    }

    public void SetBack()
    {
        posControlUIStruct.SetBack();
        rotControlUIStruct.SetBack();
        distanceUIStruct.SetBack();
        autoMoveUIStruct.SetBack();
        // The position and rotation panels restore only the transforms. Without this call the data
        // would keep the cancelled pose.
        KeepPose();
    }

    /// <summary>Updates the page after other code has changed the camera.</summary>
    public void Refresh()
    {
        posControlUIStruct.Refresh();
        rotControlUIStruct.Refresh();
        distanceUIStruct.Refresh();
        autoMoveUIStruct.Refresh();
    }

    /// <summary>Moves the editor's camera closer to the position of the battle camera. Must be called in every frame.</summary>
    public void Preview()
    {
        var own = editorMainCam.Transform;
        // Turn first, because the goal below uses the new forward direction. The clamp stops a
        // long frame from overshooting: a Delta of 0.5 would give 5, and becomes 1.
        own.Rotation = Quaternion.Lerp(own.Rotation, bsMainCam!.Transform.LocalRotation, Math.Clamp(Clock.Delta * TurnRate, 0, 1));
        // The goal lies LengthDefault behind the parent object along the line of sight, which
        // keeps that object in the centre of the view. With a length of 8, a forward of (0, 0, 1)
        // and the object at the origin, it is (0, 0, -8).
        var goal = camManagerObj!.Transform.Position - own.Forward * camData!.LengthDefault;
        own.Position = Vector3.Lerp(own.Position, goal, Math.Clamp(Clock.Delta * MoveRate, 0, 1));
        KeepPose();
    }

    /// <summary>
    /// The rotation comes from the camera, but the position from its parent.
    /// </summary>
    void KeepPose()
        => (camData!.CameraStartRotation, camData.CameraParentStartPosition) = (bsMainCam!.Transform.LocalAngles, camManagerObj!.Transform.Position);

    /// <summary>
    /// Value 1 shows the automatic movement and every other value the base data, so exactly one
    /// group is active.
    /// </summary>
    void OnDataTypeValueChanged(int value) => (camDataBaseUI.ActiveSelf, autoCamUI.ActiveSelf) = (value != 1, value == 1);
}
