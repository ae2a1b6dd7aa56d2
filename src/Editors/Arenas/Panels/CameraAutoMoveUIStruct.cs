/*
 * Edits three values of the CameraData on the info object: the switch for automatic movement, the
 * speed and the screen edge buffer. The target itself is not changed, so a selection must come
 * with an info object that has a CameraData. Speed and edge each have a text field and a slider
 * for the same value; the one that the author uses stores the value and updates the other quietly.
 */
namespace RTE.BattleSceneEditor;

/// <summary>Panel for the automatic movement of the battle camera: on or off, speed, and the free space at the edges of the screen.</summary>
public sealed class CameraAutoMoveUIStruct : BSEditorUIStruct
{
    const string Group = "CameraAutoMovement/SettingsGroup/AutoCam/";

    CameraData? camData;
    /// <summary>
    /// These limits clamp typed numbers and are also the ends of the sliders. Each minimum must
    /// stay below its maximum, because Math.Clamp throws if they are reversed and RemapTo01 divides
    /// by their difference.
    /// </summary>
    readonly float moveSpeedMin = 0.1f, moveSpeedMax = 20, edgeMin = 1, edgeMax = 20;
    readonly Toggle autoCamToggle;
    readonly InputField autoCamSpeedIF, autoCamEdgeIF;
    readonly Slider autoCamSpeedSB, autoCamEdgeSB;
    bool oriAutoMovement = true;
    float oriMoveSpeed, oriEdge;

    public CameraAutoMoveUIStruct(SceneObject setUIObject) : base(setUIObject)
    {
        autoCamToggle = Find<Toggle>(Group + "Switch/Toggle");
        (autoCamSpeedIF, autoCamSpeedSB) = (Find<InputField>(Group + "MoveSpeed/InputField"), Find<Slider>(Group + "MoveSpeed/Scrollbar"));
        (autoCamEdgeIF, autoCamEdgeSB) = (Find<InputField>(Group + "Edge/InputField"), Find<Slider>(Group + "Edge/Scrollbar"));
    }

    public override void SetBack()
    {
        if (camData.OrNull() is { } data) (data.IsAutoMovement, data.PCMoveSpeed, data.ScreenEdgeBuffer) = (oriAutoMovement, oriMoveSpeed, oriEdge);
    }

    protected override void SetupOtherInfo() => camData = infoObject!.Get<CameraData>()!;

    protected override void SaveOriData()
        => (oriAutoMovement, oriMoveSpeed, oriEdge) = (camData!.IsAutoMovement, camData.PCMoveSpeed, camData.ScreenEdgeBuffer);

    protected override void ResetUI()
    {
        autoCamToggle.Changed = null;
        autoCamSpeedIF.Ended = autoCamEdgeIF.Ended = null;
        autoCamSpeedSB.Changed = autoCamEdgeSB.Changed = null;
    }

    protected override void SetupUIDefaultValue()
    {
        if (camData.OrNull() is not { } data) return;
        autoCamToggle.IsOn = data.IsAutoMovement;
        autoCamSpeedIF.SetQuietly(Say(data.PCMoveSpeed));
        // A speed of 10.05 gives (10.05 - 0.1) / 19.9 = 0.5, the middle of the slider.
        autoCamSpeedSB.Value = RemapTo01(data.PCMoveSpeed, moveSpeedMin, moveSpeedMax);
        autoCamEdgeIF.SetQuietly(Say(data.ScreenEdgeBuffer));
        autoCamEdgeSB.Value = RemapTo01(data.ScreenEdgeBuffer, edgeMin, edgeMax);
    }

    protected override void SetupUIListener()
    {
        // The handlers below hold on to this CameraData, so they must be connected again after
        // each selection, which Refresh does.
        if (camData.OrNull() is not { } data) return;
        autoCamToggle.Changed = isOn => data.IsAutoMovement = isOn;
        autoCamSpeedIF.Ended = text =>
        {
            // Typing 50 stores 20; text that is not a number counts as 0 and stores 0.1.
            var speed = data.PCMoveSpeed = Math.Clamp(ReadTyped(text), moveSpeedMin, moveSpeedMax);
            autoCamSpeedIF.SetQuietly(Say(speed));
            // The update must be quiet: the slider's handler rounds to 2 decimal places and would
            // turn a typed 1.234 into 1.23.
            autoCamSpeedSB.SetQuietly(RemapTo01(speed, moveSpeedMin, moveSpeedMax));
        };
        autoCamSpeedSB.Changed = position => autoCamSpeedIF.SetQuietly(Say(data.PCMoveSpeed = Read(position, moveSpeedMin, moveSpeedMax)));
        autoCamEdgeIF.Ended = text =>
        {
            var edge = data.ScreenEdgeBuffer = Math.Clamp(ReadTyped(text), edgeMin, edgeMax);
            autoCamEdgeIF.SetQuietly(Say(edge));
            autoCamEdgeSB.SetQuietly(RemapTo01(edge, edgeMin, edgeMax));
        };
        autoCamEdgeSB.Changed = position => autoCamEdgeIF.SetQuietly(Say(data.ScreenEdgeBuffer = Read(position, edgeMin, edgeMax)));
    }
}
