using System.Globalization;

namespace RTE.BattleSceneEditor;

/// <summary>
/// A panel for the object that is worked on. Every change goes into the object at once; <see cref="SetBack"/> returns what it had when it was chosen.
/// Its widgets are found by their paths below the root that it is made over.
/// </summary>
public abstract class BSEditorUIStruct(SceneObject setUIObject)
{
    protected SceneObject gameObject = setUIObject;
    protected SceneObject? target;

    /// <summary>What else belongs to the target, such as the record of a camera.</summary>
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

    /// <summary>Something else has changed the object, such as the handles in the scene.</summary>
    public void Refresh()
    {
        // Filling the widgets must not count as a change.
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

    /// <summary>Moves a value from one range to another. What lies outside of the one lies outside of the other.</summary>
    protected internal static float Remap(float value, float from1, float to1, float from2, float to2)
        => from2 + (value - from1) / (to1 - from1) * (to2 - from2);

    protected internal static float RemapTo01(float value, float from1, float to1) => (value - from1) / (to1 - from1);

    /// <summary>What a bar says. A hand is not more exact than that, and a share of a range brings noise.</summary>
    protected static float Read(float position, float min, float max) => Round(Remap(position, 0, 1, min, max), 2);

    /// <summary>Reads a typed number. Any other text counts as 0, also "NaN" and numbers that are too large.</summary>
    protected static float ReadTyped(string text) => Parser.ToFloat(text) is var number && float.IsFinite(number) ? number : 0;

    protected static string Say(float value) => Round(value, 3).ToString(CultureInfo.InvariantCulture);

    protected T Find<T>(string path) where T : Component => gameObject.Child(path)?.Get<T>()!;

    /// <summary>0 is added because there is a negative one.</summary>
    static float Round(float value, int digits) => MathF.Round(value, digits) + 0f;
}
