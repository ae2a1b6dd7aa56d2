namespace Kelto;

/// <summary>Shows how an accessory changes one attribute of its unit: an arrow up or down with the amount, or a mark for no change.</summary>
public sealed class AccessoryInfoAttribute : Component
{
    [Authored] public SceneObject inactive = null!, up = null!, down = null!;
    [Authored] public Text upValue = null!, downValue = null!;

    public void SetValue(int value)
    {
        (up.ActiveSelf, down.ActiveSelf, inactive.ActiveSelf) = (value > 0, value < 0, value == 0);
        upValue.Value = downValue.Value = $"{Math.Abs(value)}";
    }
}
