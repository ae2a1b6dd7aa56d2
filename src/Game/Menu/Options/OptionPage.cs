namespace Kelto.MainScene;

/// <summary>A page of the options. It shows the current settings, and every change takes effect at once.</summary>
public abstract class OptionPage : UIView<OptionUIControl>
{
    /// <summary>Name of the companion who explains this page, and the text that she says when the page opens.</summary>
    [Authored] public string host = "", greeting = "";

    protected static OptionSetting Options => ConfigTools.UserConfig!.optionSetting;

    public override void Initialize(SceneObject? setRootUI, OptionUIControl? setUIControl)
    {
        base.Initialize(setRootUI, setUIControl);
        Hide(false);
    }

    public override void Show(bool FadeIn, float duration = alphaSpeed)
    {
        base.Show(FadeIn, duration);
        uiControl.optionUIView.host.Greet(host, greeting);
        Refresh();
    }

    /// <summary>Updates all controls of the page from the current settings.</summary>
    protected abstract void Refresh();

    /// <summary>Connects a switch with a setting.</summary>
    /// <param name="setValue">Changes the setting to the new value.</param>
    protected void Bind(Toggle toggle, Action<bool> setValue) => toggle.Changed = isOn =>
    {
        setValue(isOn);
        Explain(toggle);
    };

    /// <summary>Connects a group of toggles with a setting.</summary>
    /// <param name="setValue">Changes the setting to the index of the selected toggle.</param>
    protected void Bind(ButtonsGroup choice, Action<int> setValue) => choice.SelectionChanged = index =>
    {
        setValue(index);
        Explain(choice);
    };

    /// <summary>Lets the companion explain a control that the player has used, if there is a text for it.</summary>
    protected void Explain(Component touched)
    {
        if (touched.GetAbove<OptionExplanation>() is { } remark) uiControl.optionUIView.host.Say(remark.text);
    }
}
