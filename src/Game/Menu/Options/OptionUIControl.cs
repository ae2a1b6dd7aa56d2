namespace Kelto;

/// <summary>The options, and the help that is reached from them.</summary>
[Unbuilt]
public sealed class OptionUIControl : UIControl
{
    public override void ShowUI(EventArgs? e) => ButtonFunctionTools.TellNotOpenYet();

    public void OpenHelp_ShortcutMenu() => ButtonFunctionTools.TellNotOpenYet();

    public override void EnableInteractable(bool enable)
    {
    }

    public override void EnableBlocksRaycasts(bool enable)
    {
    }
}
