namespace Kelto.Editors;

/// <summary>Shows the value of a slider in percent.</summary>
public sealed class PercentLabel : Component
{
    [Authored] public Slider slider = null!;
    [Authored] public Text label = null!;

    public void Show(float value) => label.Value = $"{MathF.Round(value * 100)}%";

    protected override void OnCreated() => Show(slider.Value);
}
