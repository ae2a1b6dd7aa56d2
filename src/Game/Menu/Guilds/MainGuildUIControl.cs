namespace Kelto.MainScene;

/// <summary>The screen of the guilds, in a scene of its own. There is nothing on it yet but the ways back.</summary>
public sealed class MainGuildUIControl : UIControl<MainGuildUI>
{
    [Authored] public Canvas UICanvas = null!;
    [Authored] public MainGuildUI mainGuildUIView = null!;

    protected override MainGuildUI View => mainGuildUIView;

    protected override void OnCreated()
    {
        if (MainManager.GetInstance() is not { } menus) return;
        menus.mainGuildUIControl = this;
        UICanvas.Camera = menus.UICamera;
        Initialize(UICanvas.Object, null);
    }
}
