namespace Kelto.MainScene;

/// <summary>One attribute of an accessory before and after strengthening. It is hidden if the new value is 0.</summary>
public sealed class AccessoryGain : Component
{
    [Authored] public Text title = null!, currentValue = null!, newValue = null!;
    [Authored] public SceneObject change = null!;

    public void Show(string name, string before, string after)
    {
        (title.Value, currentValue.Value, newValue.Value) = (name, before, after);
        change.ActiveSelf = before != after;
        Object.ActiveSelf = !after.StartsWith('0');
    }
}
