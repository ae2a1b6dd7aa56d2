/*
 * Edits the four length values of the CameraData on the info object, where the minimum and maximum
 * set the range for the other two. SetupOtherInfo must set camData first, since saving the
 * original values and Within depend on it. Typed values for LengthDefault and LengthLock go
 * through Within, while their sliders map 0 to 1 onto the current range. Handlers write to the
 * data at once, and SetBack restores the four saved values.
 */
namespace RTE.BattleSceneEditor;

/// <summary>
/// Panel for the distances of the battle camera, such as the minimum, the maximum and the distance at the start of a battle. All are in metres.
/// </summary>
public sealed class CameraDistanceUIStruct : BSEditorUIStruct
{
    const string Group = "CameraBaseData/SettingsGroup/Distance/";

    /// <summary>
    /// Limits only a typed maximum; a larger LengthMax that is already in the data is not reduced
    /// on selection.
    /// </summary>
    const float MostMetres = 100;

    CameraData? camData;
    readonly InputField disMinIF, disMaxIF, disStartIF, disCharIF;
    readonly Slider disStartSB, disCharSB;
    float oriDisMin, oriDisMax, oriDisStart, oriDisChar;

    public CameraDistanceUIStruct(SceneObject setUIObject) : base(setUIObject)
    {
        (disMinIF, disMaxIF) = (Find<InputField>(Group + "DisMin/InputField"), Find<InputField>(Group + "DisMax/InputField"));
        (disStartIF, disStartSB) = (Find<InputField>(Group + "DisStart/InputField"), Find<Slider>(Group + "DisStart/Scrollbar"));
        (disCharIF, disCharSB) = (Find<InputField>(Group + "DisChar/InputField"), Find<Slider>(Group + "DisChar/Scrollbar"));
    }

    public override void SetBack()
    {
        if (camData.OrNull() is { } data)
            (data.LengthMin, data.LengthMax, data.LengthDefault, data.LengthLock) = (oriDisMin, oriDisMax, oriDisStart, oriDisChar);
    }

    protected override void SetupOtherInfo()
    {
        camData = infoObject!.Get<CameraData>()!;
        // This runs before SaveOriData, so the clamped value counts as the original: with limits 5
        // and 20, a start distance of 30 becomes 20, and SetBack also restores 20.
        camData.LengthDefault = Within(camData.LengthDefault);
    }

    protected override void SaveOriData()
        => (oriDisMin, oriDisMax, oriDisStart, oriDisChar) = (camData!.LengthMin, camData.LengthMax, camData.LengthDefault, camData.LengthLock);

    protected override void ResetUI()
    {
        foreach (var field in (InputField[])[disMinIF, disMaxIF, disStartIF, disCharIF]) field.Ended = null;
        disStartSB.Changed = disCharSB.Changed = null;
    }

    protected override void SetupUIDefaultValue()
    {
        if (camData.OrNull() is not { } data) return;
        disMinIF.SetQuietly(Say(data.LengthMin));
        disMaxIF.SetQuietly(Say(data.LengthMax));
        disStartIF.SetQuietly(Say(data.LengthDefault));
        disCharIF.SetQuietly(Say(data.LengthLock));
        disStartSB.Value = RemapTo01(data.LengthDefault, data.LengthMin, data.LengthMax);
        disCharSB.Value = RemapTo01(data.LengthLock, data.LengthMin, data.LengthMax);
    }

    protected override void SetupUIListener()
    {
        if (camData.OrNull() is not { } data) return;
        // The minimum distance can never be larger than the maximum.
        disMinIF.Ended = text => disMinIF.SetQuietly(Say(data.LengthMin = Math.Clamp(ReadTyped(text), 0, Math.Max(data.LengthMax, 0))));
        // The lower limit is applied last and wins: with a minimum of 5, typing 150 gives 100 and
        // typing 3 gives 5.
        disMaxIF.Ended = text => disMaxIF.SetQuietly(Say(data.LengthMax = Math.Max(MathF.Min(ReadTyped(text), MostMetres), data.LengthMin)));
        disStartIF.Ended = text =>
        {
            var length = data.LengthDefault = Within(ReadTyped(text));
            disStartIF.SetQuietly(Say(length));
            disStartSB.SetQuietly(RemapTo01(length, data.LengthMin, data.LengthMax));
        };
        // The limits are read when the slider moves, not when the handler is connected: from 5 to
        // 25, position 0.5 gives 15.
        disStartSB.Changed = position => disStartIF.SetQuietly(Say(data.LengthDefault = Read(position, data.LengthMin, data.LengthMax)));
        disCharIF.Ended = text =>
        {
            var length = data.LengthLock = Within(ReadTyped(text));
            disCharIF.SetQuietly(Say(length));
            disCharSB.SetQuietly(RemapTo01(length, data.LengthMin, data.LengthMax));
        };
        disCharSB.Changed = position => disCharIF.SetQuietly(Say(data.LengthLock = Read(position, data.LengthMin, data.LengthMax)));
    }

    /// <summary>
    /// Math.Clamp throws if its minimum exceeds its maximum, so the upper limit is raised to at
    /// least LengthMin: with LengthMin 10 and LengthMax 5, the result is 10.
    /// </summary>
    float Within(float length) => Math.Clamp(length, camData!.LengthMin, Math.Max(camData.LengthMin, camData.LengthMax));
}
