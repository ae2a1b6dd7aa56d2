using Kelto.MainScene;
using static Kelto.AddressableTools;

namespace Kelto;

public sealed partial class GameManager
{
    const string SceneFault = "畫面無法開啟，將回到標題畫面。";

    static readonly List<string> mainGroup = ["ShortcutMenuScene", "MainScene", "CharacterListUIScene", "TeamUIScene", "AccessoryStrengthenUIScene", "MapSelectUIScene"];

    /// <summary>The place that was opened last, by its scene.</summary>
    public string m_nowScene { get; private set; } = "";

    /// <summary>The one before it.</summary>
    public string m_prevScene { get; private set; } = "";

    /// <summary>Goes to another place, whose scene comes with the menus that it needs.</summary>
    /// <param name="i_doneAsync">Sets the place up while the screen is still covered.</param>
    /// <param name="i_done">Runs when it can be seen.</param>
    public void LoadScene(string sceneName, bool i_loadShortcutMenu, bool i_loadCharacterList, LoadUIType i_loadUIType, Func<Task>? i_doneAsync = null, Action? i_done = null)
    {
        List<string> scenes = [sceneName];
        if (i_loadShortcutMenu) scenes.Insert(0, "ShortcutMenuScene");
        if (i_loadCharacterList) scenes.Add("CharacterListUIScene");
        Replace(sceneName, scenes, i_loadUIType, i_doneAsync, () =>
        {
            AudioController.Instance?.PlayBeginningBGM();
            i_done?.Invoke();
        });
    }

    /// <summary>Goes to the main menus, unless they are open.</summary>
    /// <param name="i_checkJustEnteredUIState">Whether to begin with what awaits a player who has just come in.</param>
    public void LoadMainScene(Action? i_done, bool i_openMainUI, bool i_checkJustEnteredUIState, LoadUIType i_loadUIType)
    {
        if (m_nowScene == "MainScene") return;
        Replace("MainScene", mainGroup, i_loadUIType, async () =>
        {
            var manager = MainManager.GetInstance()!;
            await manager.InitializeOpenUI(i_openMainUI);
            if (i_checkJustEnteredUIState) manager.CheckJustEnteredUIState();
            AudioController.Instance?.PlayBeginningBGM();
            i_done?.Invoke();
        });
    }

    /// <summary>Adds the page of a unit to what is open. Nothing else can be added.</summary>
    public void LoadSceneAdditive(string sceneName, Func<Task>? i_doneAsync = null, Action? i_done = null)
    {
        if (sceneName == "CharacterToolUIScene" && ButtonFunctionTools.IsOpen(sceneName)) Run(LoadScenesAsync([sceneName], LoadUIType.Full, SceneMode.Add, i_doneAsync, i_done));
    }

    /// <summary>Goes back to the place before this one, if it is one to return to.</summary>
    public void LoadPrevScene(Action? i_done = null)
    {
        switch (m_prevScene)
        {
            case "WorkshopUIScene_V2": ButtonFunctionTools.OpenWorkshopUI(null, i_done); break;
            case "IllustrationUIScene": ButtonFunctionTools.OpenIllustrationUI(i_done); break;
            case "MainScene": ButtonFunctionTools.BackToMain(i_done); break;
            case "SpecialOfferUIScene": ButtonFunctionTools.OpenSpecialOfferUI(i_done); break;
            case "ShopScene": ButtonFunctionTools.OpenShopUI(i_done); break;
            case "QuestUIScene": ButtonFunctionTools.OpenQuestUI(i_done); break;
            case "SpaScene": ButtonFunctionTools.OpenSpaScene(); break;
        }
    }

    /// <summary>Goes back to the title. Its scene comes with a root, a network hub and a canvas of its own, so those of this run end before it begins. Nothing else is waited for.</summary>
    public void LoadLoginScene(Action? i_done) => Replace("LoginScene", ["LoginScene"], LoadUIType.Full, null, i_done, EndRun, i_overtakes: true);

    void Replace(string name, List<string> scenes, LoadUIType i_loadUIType, Func<Task>? i_doneAsync, Action? i_done = null, Action? i_replace = null, bool i_overtakes = false)
    {
        if (!ButtonFunctionTools.IsOpen(name)) return;
        (m_prevScene, m_nowScene) = (m_nowScene, name);
        Run(LoadScenesAsync(scenes, i_loadUIType, SceneMode.Replace, i_doneAsync, i_done, ReleasePrevScene, i_replace, i_overtakes));
    }

    void ReleasePrevScene()
    {
        // Another way back to the title has come first, and the player is in a new run.
        if (IsDestroyed) throw new OperationCanceledException();
        systemUI?.m_resourcesUIControl.RemoveAllResourceObjs();
        ReleaseScene();
        ObjectPooling.Release();
    }

    void EndRun()
    {
        userNetwork.Object.DestroyNow();
        systemUI?.Object.DestroyNow();
        Object.DestroyNow();
    }

    static async void Run(Task load)
    {
        try
        {
            await load;
        }
        catch (OperationCanceledException)
        {
        }
        catch (Exception exception)
        {
            Log.Error(exception);
            SystemUI.GetInstance()?.OpenDialog1Button(Title, SceneFault, () => UserNetwork.Relogin());
        }
    }
}
