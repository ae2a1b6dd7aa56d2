namespace Kelto.MainScene;

/// <summary>A page of the options. It shows what is set now, and every change holds at once.</summary>
public abstract class OptionPage : UIView<OptionUIControl>
{
    /// <summary>Who knows about it, and what she says before anything was touched.</summary>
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
        uiControl.optionUIView.host.Receive(host, greeting);
        Refresh();
    }

    /// <summary>Reads everything anew.</summary>
    protected abstract void Refresh();

    /// <summary>Lets a switch change a setting.</summary>
    protected void Bind(Toggle toggle, Action<bool> store) => toggle.Changed = isOn =>
    {
        store(isOn);
        Explain(toggle);
    };

    /// <summary>Lets a choice change a setting.</summary>
    protected void Bind(ButtonsGroup choice, Action<int> store) => choice.Chosen = index =>
    {
        store(index);
        Explain(choice);
    };

    /// <summary>Lets her say what the thing is good for.</summary>
    protected void Explain(Component touched)
    {
        if (touched.GetAbove<OptionRemark>() is { } remark) uiControl.optionUIView.host.Say(remark.text);
    }
}
