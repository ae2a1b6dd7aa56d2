/*
 * Connects the guild screen's two buttons to MainManager, one leading to the previous screen and
 * one to the main screen, and leaves the view hidden after Initialize.
 */
namespace Kelto.MainScene;

public sealed class MainGuildUI : UIView<MainGuildUIControl>
{
    [Authored("TopGroup/TopLeftUI/Return")] public Button TitleReturnButton = null!;
    [Authored("TopGroup/MainUIButton")] public Button MainButton = null!;

    public override void Initialize(SceneObject? setRootUI, MainGuildUIControl? setUIControl)
    {
        base.Initialize(setRootUI, setUIControl);
        TitleReturnButton.Clicked = static () => MainManager.GetInstance()!.ReturnPrevUI();
        MainButton.Clicked = static () => MainManager.GetInstance()!.ReturnMainUI();
        Hide(false);
    }
}
