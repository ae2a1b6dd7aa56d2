/*
 * Brings the player to the main screen. BackToMain returns to it directly if the main scene is
 * already current, and otherwise calls OpenMainScene, which loads the scene and sets up its menus
 * before it runs the callback.
 */
using Kelto.MainScene;
using static Kelto.AddressableTools;
using static Kelto.ShortcutMenuUI;

namespace Kelto;

public static partial class ButtonFunctionTools
{
    const string MainScene = "MainScene";

    public static partial void BackToMain(Action? i_done)
    {
        ShortcutSceneManager.GetInstance()?.SetButtonState(ButtonType_Bottom.MainButton);
        if (GameManager.GetInstance()!.m_nowScene == MainScene)
        {
            MainManager.GetInstance()!.ReturnMainUI();
            i_done?.Invoke();
        }
        else OpenMainScene(i_done, i_checkJustEnteredUIState: false, LoadUIType.Full);
    }

    public static partial void OpenMainScene(Action? i_done, bool i_checkJustEnteredUIState, LoadUIType i_loadUIType)
    {
        // If the main scene is already current, nothing happens and i_done is not called;
        // BackToMain handles that case itself.
        if (GameManager.GetInstance()!.m_nowScene != MainScene) new Destination(MainScene)
        {
            AdditionalScenes = ["CharacterListUIScene", "TeamUIScene", "AccessoryStrengthenUIScene", "MapSelectUIScene"],
            Button = ButtonType_Bottom.MainButton,
            Cover = i_loadUIType,
            SetUp = async () =>
            {
                var manager = MainManager.GetInstance()!;
                await manager.InitializeOpenUI(i_openMainUI: true);
                // Has to wait for InitializeOpenUI, which opens the main screen that the reward
                // and news appear on. BackToMain passes false, so a mere return does not start
                // this sequence.
                if (i_checkJustEnteredUIState) manager.CheckJustEnteredUIState();
                // Start the music of the main menus first, because <c>i_done</c> may open a screen with its own music.
                AudioController.Instance?.PlayBeginningBGM();
                i_done?.Invoke();
            },
            Return = static done => BackToMain(done),
        }.Open();
    }
}
