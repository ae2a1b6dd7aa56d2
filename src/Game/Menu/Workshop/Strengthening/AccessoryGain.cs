namespace Kelto.MainScene;

/// <summary>One value of an accessory, as it is and as it will be. What it has none of is left out.</summary>
public sealed class AccessoryGain : Component
{
    [Authored] public Text title = null!, now = null!, then = null!;
    [Authored] public SceneObject change = null!;

    public void Show(string name, string before, string after)
    {
        (title.Value, now.Value, then.Value) = (name, before, after);
        change.ActiveSelf = before != after;
        Object.ActiveSelf = !after.StartsWith('0');
    }
}
