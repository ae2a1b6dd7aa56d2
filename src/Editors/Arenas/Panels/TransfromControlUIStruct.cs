/*
 * Edits either the position or the world angles of the target; the constructor fixes which. Each
 * field and slider has a handler for its axis, which converts the input, updates the other control
 * and writes the result with MoveTo or TurnTo. Rotations go through curRotationEuler, which is
 * read from the object again only when it no longer describes the object's rotation. SaveOriData
 * keeps the value that SetBack restores.
 */
namespace RTE.BattleSceneEditor;

/// <summary>Panel that moves or turns an object. It has an input field and a slider for each axis.</summary>
public sealed class TransfromControlUIStruct : BSEditorUIStruct
{
    readonly bool isPositionMode = true;
    float scrollbarPosRange = 100;
    readonly float scrollbarRotRange = 180;

    /// <summary>
    /// Rotation in degrees, as the author has entered it. Different angles can describe the same rotation, so the object may return other ones.
    /// </summary>
    Vector3 curRotationEuler;
    Vector3 unchangedPos;
    Quaternion unchangedRot = Quaternion.Identity;
    readonly InputField xInputField, yInputField, zInputField;
    readonly Slider xScrollbar, yScrollbar, zScrollbar;

    public TransfromControlUIStruct(SceneObject setUIObject, bool isPosMode) : base(setUIObject)
    {
        isPositionMode = isPosMode;
        (xInputField, yInputField, zInputField) = (Find<InputField>("X/InputField"), Find<InputField>("Y/InputField"), Find<InputField>("Z/InputField"));
        (xScrollbar, yScrollbar, zScrollbar) = (Find<Slider>("X/Scrollbar"), Find<Slider>("Y/Scrollbar"), Find<Slider>("Z/Scrollbar"));
    }

    InputField[] Fields => [xInputField, yInputField, zInputField];

    Slider[] Bars => [xScrollbar, yScrollbar, zScrollbar];

    float Range => isPositionMode ? scrollbarPosRange : scrollbarRotRange;

    /// <summary>
    /// A range of zero or less becomes 1, because equal limits would leave the sliders no span to
    /// map.
    /// </summary>
    public void SetupPositionRange(float fRange) => scrollbarPosRange = fRange > 0 ? fRange : 1;

    /// <summary>
    /// Adds or subtracts at most one full turn, so the result is within the limits only for input
    /// from -540 to 540. For example, 270 becomes -90 and -190 becomes 170, while 180 and -180 stay
    /// as they are.
    /// </summary>
    public static float ExchangeAngleTo180(float angle)
    {
        if (angle > 180) angle -= 360;
        return angle < -180 ? angle + 360 : angle;
    }

    public override void SetBack()
    {
        if (target.OrNull()?.Transform is not { } place) return;
        if (isPositionMode) place.Position = unchangedPos;
        else place.Rotation = unchangedRot;
    }

    /// <summary>
    /// Writes the same rotation back with angles from -180 to 180, the range of the sliders: 350
    /// becomes -10.
    /// </summary>
    protected override void SetupOtherInfo()
    {
        ReadAngles();
        target!.Transform.WorldAngles = curRotationEuler;
    }

    /// <summary>
    /// Saves only the value for the current mode, the same one that SetBack writes.
    /// </summary>
    protected override void SaveOriData()
    {
        if (isPositionMode) unchangedPos = target!.Transform.Position;
        else unchangedRot = target!.Transform.Rotation;
    }

    /// <summary>
    /// While the handlers are null, values assigned to the controls cannot move or turn the object.
    /// </summary>
    protected override void ResetUI()
    {
        foreach (var field in Fields) field.Ended = null;
        foreach (var bar in Bars) bar.Changed = null;
    }

    /// <summary>
    /// Keeps the entered angles as long as they still describe the object's rotation, so the fields
    /// do not jump to equivalent ones. A quaternion and its negative are the same rotation, hence
    /// the absolute value; the limit tolerates a difference of about 0.16 degrees.
    /// </summary>
    protected override void SetupUIDefaultValue()
    {
        if (target.OrNull() is not { } shown) return;
        // Other code may have turned the object since the last update: read its angles again.
        if (!isPositionMode && MathF.Abs(Quaternion.Dot(Angles.ToRotation(curRotationEuler), shown.Transform.Rotation)) < 0.999999f) ReadAngles();
        var values = isPositionMode ? shown.Transform.Position : curRotationEuler;
        for (var axis = 0; axis < 3; axis++)
        {
            Fields[axis].SetQuietly(Say(values[axis]));
            // The middle of the slider is 0. A rotation of 90 gives (90 + 180) / 360 = 0.75.
            Bars[axis].Value = RemapTo01(values[axis], -Range, Range);
        }
    }

    protected override void SetupUIListener()
    {
        for (var i = 0; i < 3; i++)
        {
            // Each handler needs its own copy. The lambdas would share the loop variable, which is
            // 3 after the loop and not a valid axis.
            var axis = i;
            Fields[axis].Ended = isPositionMode ? text => OnPositionInputFieldValueChanged(text, axis) : text => OnRotationInputFieldValueChanged(text, axis);
            Bars[axis].Changed = isPositionMode ? position => OnPositionScrollbarValueChanged(position, axis) : position => OnRotationScrollbarValueChanged(position, axis);
        }
    }

    void ReadAngles()
    {
        var angles = target!.Transform.WorldAngles;
        curRotationEuler = new Vector3(ExchangeAngleTo180(angles.X), ExchangeAngleTo180(angles.Y), ExchangeAngleTo180(angles.Z));
    }

    // The field shows a rounded number. If the author has not changed it, the object keeps its exact position.
    void OnPositionInputFieldValueChanged(string text, int axis)
    {
        if (!target.Exists() || text == Say(target.Transform.Position[axis])) return;
        // Input outside the range is cut to the limit, and the field then shows the result: with a
        // range of 50, 80 becomes 50. The field and the object are written after the slider, so
        // they end with the exact value even if the slider's handler runs in between.
        var value = Math.Clamp(ReadTyped(text), -scrollbarPosRange, scrollbarPosRange);
        Bars[axis].Value = Remap(value, -scrollbarPosRange, scrollbarPosRange, 0, 1);
        Fields[axis].SetQuietly(Say(value));
        MoveTo(value, axis);
    }

    void OnPositionScrollbarValueChanged(float position, int axis)
    {
        if (!target.Exists()) return;
        // Maps the slider back to a coordinate: with a range of 50, 0.25 gives -25.
        var value = Read(position, -scrollbarPosRange, scrollbarPosRange);
        Fields[axis].SetQuietly(Say(value));
        MoveTo(value, axis);
    }

    void OnRotationInputFieldValueChanged(string text, int axis)
    {
        // Compares with the entered angle, not with the object's, because the object may return
        // different angles for the same rotation.
        if (!target.Exists() || text == Say(curRotationEuler[axis])) return;
        var value = Math.Clamp(ReadTyped(text), -scrollbarRotRange, scrollbarRotRange);
        Bars[axis].Value = Remap(value, -scrollbarRotRange, scrollbarRotRange, 0, 1);
        Fields[axis].SetQuietly(Say(value));
        TurnTo(value, axis);
    }

    void OnRotationScrollbarValueChanged(float position, int axis)
    {
        if (!target.Exists()) return;
        var value = Read(position, -scrollbarRotRange, scrollbarRotRange);
        Fields[axis].SetQuietly(Say(value));
        TurnTo(value, axis);
    }

    void MoveTo(float value, int axis)
    {
        // Changes one axis of a copy and writes it back, so the other two keep their exact values
        // instead of the rounded ones in the fields.
        var position = target!.Transform.Position;
        position[axis] = value;
        target.Transform.Position = position;
    }

    void TurnTo(float value, int axis)
    {
        // All three angles are written from the entered ones. Reading them from the object here
        // could change the other two axes.
        curRotationEuler[axis] = value;
        target!.Transform.WorldAngles = curRotationEuler;
    }
}
