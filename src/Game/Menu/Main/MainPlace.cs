/*
 * Brings the player to the main menus. BackToMain returns to the main screen directly if its scene
 * is current, and otherwise leaves the loading to OpenMainScene. That opens the scene with its
 * companions, sets up the screens and only then calls i_done. The place's own way back is
 * BackToMain again.
 */
using Kelto.MainScene;
using static Kelto.AddressableTools;
using static Kelto.ShortcutMenuUI;

namespace Kelto;

public static class MainPlace
{
    const string Scene = "MainScene";

    extension(ButtonFunctionTools)
    {
        public static void BackToMain(Action? i_done = null)
        {
            ShortcutSceneManager.GetInstance()?.SetButtonState(ButtonType_Bottom.MainButton);
            if (GameManager.GetInstance()!.m_nowScene == Scene)
            {
                MainManager.GetInstance()!.ReturnMainUI();
                i_done?.Invoke();
            }
            else ButtonFunctionTools.OpenMainScene(i_done, i_checkJustEnteredUIState: false, LoadUIType.Full);
        }

        /// <summary>Goes to the main menus, unless they are open.</summary>
        /// <param name="i_checkJustEnteredUIState">Whether to begin with what awaits a player who has just come in.</param>
        public static void OpenMainScene(Action? i_done, bool i_checkJustEnteredUIState, LoadUIType i_loadUIType)
        {
            // If the scene is already current, nothing happens and i_done is not called;
            // BackToMain does call it in that case.
            if (GameManager.GetInstance()!.m_nowScene != Scene) new Place(Scene)
            {
                Companions = ["CharacterListUIScene", "TeamUIScene", "AccessoryStrengthenUIScene", "MapSelectUIScene"],
                Button = ButtonType_Bottom.MainButton,
                Cover = i_loadUIType,
                SetUp = async () =>
                {
                    var manager = MainManager.GetInstance()!;
                    // Awaited first so that the main screen is up: a screen that i_done opens
                    // through OpenUI then has it as its way back.
                    await manager.InitializeOpenUI(i_openMainUI: true);
                    if (i_checkJustEnteredUIState) manager.CheckJustEnteredUIState();
                    // What is opened next may have music of its own.
                    AudioController.Instance?.PlayBeginningBGM();
                    i_done?.Invoke();
                },
                Return = static done => ButtonFunctionTools.BackToMain(done),
            }.Open();
        }
    }
}
