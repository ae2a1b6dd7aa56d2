namespace Kelto.MainScene;

/// <summary>A volume setting with a switch and a slider. The slider keeps its value while the switch is off.</summary>
public sealed class SliderSettingObj : Component
{
    const float Step = 0.1f;

    [Authored] public Text titleText = null!, valueText = null!;
    [Authored] public Toggle button = null!;
    [Authored] public Slider slider = null!;
    [Authored] public Button minus = null!, plus = null!;

    /// <summary>Contains the controls that are disabled while the switch is off.</summary>
    [Authored] public Group area = null!;

    public Action<bool, float>? Changed;

    public void Show(bool isOn, float level)
    {
        button.SetQuietly(isOn);
        slider.SetQuietly(level);
        Refresh();
    }

    protected override void OnCreated()
    {
        button.Changed = _ => ApplyValue();
        slider.Changed = _ => ApplyValue();
        minus.Clicked = () => slider.Value -= Step;
        plus.Clicked = () => slider.Value += Step;
    }

    void ApplyValue()
    {
        Refresh();
        Changed?.Invoke(button.IsOn, slider.Value);
    }

    void Refresh()
    {
        valueText.Value = $"{(int)(slider.Value * 100)}%";
        (area.Interactable, area.Alpha) = (button.IsOn, button.IsOn ? 1 : 0.45f);
    }
}
