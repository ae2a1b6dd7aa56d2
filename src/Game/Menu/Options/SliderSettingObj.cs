namespace Kelto.MainScene;

/// <summary>How loud something is: a switch, and a level that is kept while it is off.</summary>
public sealed class SliderSettingObj : Component
{
    const float Step = 0.1f;

    [Authored] public Text titleText = null!, valueText = null!;
    [Authored] public Toggle button = null!;
    [Authored] public Slider slider = null!;
    [Authored] public Button minus = null!, plus = null!;

    /// <summary>What can only be used while it is on.</summary>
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
        button.Changed = _ => Report();
        slider.Changed = _ => Report();
        minus.Clicked = () => slider.Value -= Step;
        plus.Clicked = () => slider.Value += Step;
    }

    void Report()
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
