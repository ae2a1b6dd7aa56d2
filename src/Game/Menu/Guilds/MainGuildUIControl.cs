namespace Kelto.MainScene;

/// <summary>Controls the guild screen, which has its own scene. So far, it contains only the buttons that lead back.</summary>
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
