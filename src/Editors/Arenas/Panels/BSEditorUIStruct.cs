using System.Globalization;

namespace RTE.BattleSceneEditor;

/// <summary>
/// Base class for panels that change the selected object. Each change is applied immediately; <see cref="SetBack"/> restores the values from the time of
/// the selection. The panel finds its input fields by their paths in the given root object.
/// </summary>
public abstract class BSEditorUIStruct(SceneObject setUIObject)
{
    protected SceneObject gameObject = setUIObject;
    protected SceneObject? target;

    /// <summary>Object with further settings of the target; null if there is none. For the battle camera, it contains the <c>CameraData</c>.</summary>
    protected SceneObject? infoObject;

    public bool activeSelf => gameObject.ActiveSelf;

    public void SetActive(bool active) => gameObject.ActiveSelf = active;

    public void SetupTargetGameObject(SceneObject setTarget, SceneObject? setInfoObj)
    {
        (target, infoObject) = (setTarget, setInfoObj);
        SetupOtherInfo();
        SaveOriData();
        Refresh();
    }

    /// <summary>Updates the panel after other code has changed the object, such as the handles in the scene.</summary>
    public void Refresh()
    {
        // Remove the listeners before the input fields are filled. Otherwise, the new text in the fields would count as a change by the author.
        ResetUI();
        SetupUIDefaultValue();
        SetupUIListener();
    }

    public abstract void SetBack();

    protected abstract void SetupOtherInfo();

    protected abstract void SaveOriData();

    protected abstract void ResetUI();

    protected abstract void SetupUIDefaultValue();

    protected abstract void SetupUIListener();

    /// <summary>Converts a value from one range to another. A value outside the first range gives a result outside the second one.</summary>
    protected internal static float Remap(float value, float from1, float to1, float from2, float to2)
        => from2 + (value - from1) / (to1 - from1) * (to2 - from2);

    protected internal static float RemapTo01(float value, float from1, float to1) => (value - from1) / (to1 - from1);

    /// <summary>Converts the position of a slider (0 to 1) to a value from min to max, rounded to 2 decimal places.</summary>
    protected static float Read(float position, float min, float max) => Round(Remap(position, 0, 1, min, max), 2);

    /// <summary>Reads a typed number. Any other text counts as 0, also "NaN" and numbers that are too large.</summary>
    protected static float ReadTyped(string text) => Parser.ToFloat(text) is var number && float.IsFinite(number) ? number : 0;

    protected static string Say(float value) => Round(value, 3).ToString(CultureInfo.InvariantCulture);

    protected T Find<T>(string path) where T : Component => gameObject.Child(path)?.Get<T>()!;

    /// <summary>Rounds a number. Adding 0 changes -0 to 0.</summary>
    static float Round(float value, int digits) => MathF.Round(value, digits) + 0f;
}
