namespace Kelto;

public sealed partial class GameManager
{
    const string SceneFault = "畫面無法開啟，將回到標題畫面。", DestinationFault = "這裡暫時進不去，先回到主畫面。";

    Destination? currentDestination, previousDestination;

    /// <summary>Raised when the player leaves a scene, before the scene is destroyed.</summary>
    public event Action? SceneLeaving;

    /// <summary>Raised before the game returns to the title, where a new session begins.</summary>
    public event Action? SessionEnding;

    /// <summary>Name of the current scene; empty before the first one.</summary>
    public string m_nowScene => currentDestination?.Scene ?? "";

    /// <summary>Name of the scene before the current one; empty if there was none.</summary>
    public string m_prevScene => previousDestination?.Scene ?? "";

    /// <summary>Button of the current scene in the shortcut menu; null if it has none.</summary>
    public Enum? CurrentButton => currentDestination?.Button;

    /// <summary>
    /// Opens a scene, which replaces all loaded scenes. Before that, unsaved changes are saved, or the player decides about them and can cancel.
    /// </summary>
    /// <param name="i_done">Runs when the new scene is visible.</param>
    public async void LoadScene(Destination destination, Action? i_done = null)
    {
        // This session can end while the player decides about unsaved changes. The scene is then not opened.
        if (!ButtonFunctionTools.IsOpen(destination.Scene) || !await UnsavedChanges.SaveOrAsk() || IsDestroyed) return;
        if (currentDestination?.GetReopenAction?.Invoke() is { } open) currentDestination = currentDestination.WithReopenAction(open);
        (previousDestination, currentDestination) = (currentDestination, destination);
        if (destination.EndsSession)
        {
            systemUI?.HideBlackBackground();
            SessionEnding?.Invoke();
        }
        Run(AddressableTools.LoadScenesAsync(destination, SceneMode.Replace, () =>
        {
            if (!destination.EndsSession)
            {
                AudioController.Instance?.PlayBeginningBGM();
                systemUI?.HideBlackBackground();
            }
            i_done?.Invoke();
        }, ReleasePrevScene, destination.EndsSession ? EndSession : null), destination);
    }

    /// <summary>Shows changed content to content authors: reads the tables again and reopens the current scene. Returns false if no scene is open yet.</summary>
    public async Task<bool> ReloadContent()
    {
        if (currentDestination is null) return false;
        AddressableTools.ForgetPermanent();
        await LoadUI.Cover(() => Task.WhenAll(PresetBatches.LoadAtStart(), PresetBatches.LoadAtLogin(), PresetBatches.LoadAtMainScene(), ConfigTools.LoadGameConfig()));
        await UISystem.Reload();
        var cameFrom = previousDestination;
        LoadScene(currentDestination);
        previousDestination = cameFrom;
        return true;
    }

    /// <summary>Loads a further scene without unloading the current ones.</summary>
    public void LoadSceneAdditive(string sceneName, Func<Task>? i_doneAsync = null, Action? i_done = null)
    {
        var added = new Destination(sceneName) { HasShortcutMenu = false, Cover = AddressableTools.LoadUIType.Simple, SetUp = i_doneAsync };
        Run(AddressableTools.LoadScenesAsync(added, SceneMode.Add, i_done), added);
    }

    /// <summary>Returns to the previous scene. The result is false if that scene cannot be reopened.</summary>
    public bool LoadPrevScene(Action? i_done = null)
    {
        previousDestination?.Return?.Invoke(i_done);
        return previousDestination?.Return is not null;
    }

    /// <summary>
    /// Registers an action that opens the current screen again when the player returns to this scene. Call this method before the player leaves the screen only
    /// for a moment, for example to buy something.
    /// </summary>
    public void ReopenOnReturn(Action open) => currentDestination = currentDestination is null ? null : currentDestination.WithReopenAction(open) with { IsLeftTemporarily = true };

    /// <summary>Returns to the screen that was left with <see cref="ReopenOnReturn"/>. The result is false if the player has not come from such a screen.</summary>
    public bool ReturnToOpenScreen() => previousDestination is { IsLeftTemporarily: true } && LoadPrevScene();

    void ReleasePrevScene()
    {
        // The player has returned to the title during the load, so this session no longer exists.
        if (IsDestroyed) throw new OperationCanceledException();
        SceneLeaving?.Invoke();
        AddressableTools.ReleaseScene();
        ObjectPooling.Release();
        Tools.CollectInBackground();
    }

    /// <summary>Destroys the game manager and the system canvas of this session. The title scene contains new ones.</summary>
    void EndSession()
    {
        systemUI?.Object.DestroyNow();
        Object.DestroyNow();
    }

    static async void Run(Task load, Destination destination)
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
            // If a scene such as the dormitory cannot be opened, return to the main screen. If the main screen itself cannot be opened, return to the title.
            var (fault, openNext) = destination is { Return: not null, Scene: not "MainScene" }
                ? (DestinationFault, (Action)(static () => ButtonFunctionTools.BackToMain()))
                : (SceneFault, static () => ButtonFunctionTools.OpenLoginScene());
            SystemUI.GetInstance()?.OpenDialog1Button(Title, SystemUI.AddAdvice(fault), openNext);
        }
    }
}
