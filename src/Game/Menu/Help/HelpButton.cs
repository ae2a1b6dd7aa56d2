namespace Kelto.MainScene;

/// <summary>Lets the button on its object open a page of the help over the screen that it belongs to.</summary>
public sealed class HelpButton : Component
{
    [Authored] public string page = "";

    protected override void OnCreated() => Get<Button>()!.Clicked = () =>
    {
        var screen = GetAbove<UIView>()?.Object ?? GetAbove<UIControl>()!.Object;
        OthersUI.ShowHelp(screen, HelpDataGroupPreset.Instance.GetHelpDataWithName(page), null);
    };
}
