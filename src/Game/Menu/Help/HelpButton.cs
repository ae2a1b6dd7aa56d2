namespace Kelto.MainScene;

/// <summary>Opens a page of the help above the current screen when the button on its object is tapped.</summary>
public sealed class HelpButton : Component
{
    [Authored] public string page = "";

    protected override void OnCreated() => Get<Button>()!.Clicked = () =>
    {
        var screen = GetAbove<UIView>()?.Object ?? GetAbove<UIControl>()!.Object;
        OthersUI.ShowHelp(screen, HelpDataGroupPreset.Instance.GetHelpDataWithName(page), null);
    };
}
