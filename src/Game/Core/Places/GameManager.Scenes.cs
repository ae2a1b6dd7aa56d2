namespace Kelto;

public sealed partial class GameManager
{
    const string SceneFault = "畫面無法開啟，將回到標題畫面。", PlaceFault = "這裡暫時進不去，先回到主畫面。";

    Place? now, before;

    /// <summary>Raised when the player leaves a scene, before the scene is destroyed.</summary>
    public event Action? PlaceLeft;

    /// <summary>Raised before the game returns to the title, where a new session begins.</summary>
    public event Action? RunEnding;

    /// <summary>Name of the current scene; empty before the first one.</summary>
    public string m_nowScene => now?.Scene ?? "";

    /// <summary>Name of the scene before the current one; empty if there was none.</summary>
    public string m_prevScene => before?.Scene ?? "";

    /// <summary>Button of the current scene in the shortcut menu; null if it has none.</summary>
    public Enum? NowButton => now?.Button;

    /// <summary>Opens a place. Its scenes replace all loaded scenes. Before that, unsaved changes are saved, or the player decides about them and may stay.</summary>
    /// <param name="i_done">Runs when the place is visible.</param>
    public async void LoadScene(Place place, Action? i_done = null)
    {
        // This session may end while the player decides about unsaved changes. The place is then not opened.
        if (!ButtonFunctionTools.IsOpen(place.Scene) || !await UnsavedChanges.Settle() || IsDestroyed) return;
        if (now?.FindOpen?.Invoke() is { } open) now = now.ThatReopens(open);
        (before, now) = (now, place);
        if (place.EndsRun)
        {
            systemUI?.HideBlackBackground();
            RunEnding?.Invoke();
        }
        Run(AddressableTools.LoadScenesAsync(place, SceneMode.Replace, () =>
        {
            if (!place.EndsRun)
            {
                AudioController.Instance?.PlayBeginningBGM();
                systemUI?.HideBlackBackground();
            }
            i_done?.Invoke();
        }, ReleasePrevScene, place.EndsRun ? EndRun : null), place);
    }

    /// <summary>Shows changed content to content authors: reads the tables again and reopens the current scene. Returns false if no scene is open yet.</summary>
    public async Task<bool> TakeUpContent()
    {
        if (now is null) return false;
        AddressableTools.ForgetPermanent();
        await LoadUI.Cover(() => Task.WhenAll(PresetBatches.LoadAtStart(), PresetBatches.LoadAtLogin(), PresetBatches.LoadAtMainScene(), ConfigTools.LoadGameConfig()));
        await UISystem.Renew();
        var cameFrom = before;
        LoadScene(now);
        before = cameFrom;
        return true;
    }

    /// <summary>Loads a further scene without unloading the current ones.</summary>
    public void LoadSceneAdditive(string sceneName, Func<Task>? i_doneAsync = null, Action? i_done = null)
    {
        var added = new Place(sceneName) { HasShortcutMenu = false, Cover = AddressableTools.LoadUIType.Simple, SetUp = i_doneAsync };
        Run(AddressableTools.LoadScenesAsync(added, SceneMode.Add, i_done), added);
    }

    /// <summary>Returns to the previous place. The result is false if that place cannot be reopened.</summary>
    public bool LoadPrevScene(Action? i_done = null)
    {
        before?.Return?.Invoke(i_done);
        return before?.Return is not null;
    }

    /// <summary>
    /// Registers an action that opens the current screen again. Call this method when the player leaves the screen only for a moment. The action runs when the
    /// player returns to this place.
    /// </summary>
    public void LeaveOpen(Action open) => now = now is null ? null : now.ThatReopens(open) with { IsLeftOpen = true };

    /// <summary>Returns to the screen that was left with <see cref="LeaveOpen"/>. The result is false if the player has not come from such a screen.</summary>
    public bool ReturnToOpenScreen() => before is { IsLeftOpen: true } && LoadPrevScene();

    void ReleasePrevScene()
    {
        // The player has returned to the title in the meantime. This session no longer exists.
        if (IsDestroyed) throw new OperationCanceledException();
        PlaceLeft?.Invoke();
        AddressableTools.ReleaseScene();
        ObjectPooling.Release();
        Tools.CollectBeside();
    }

    /// <summary>Destroys the root and the canvas of this session. The title scene brings new ones.</summary>
    void EndRun()
    {
        systemUI?.Object.DestroyNow();
        Object.DestroyNow();
    }

    static async void Run(Task load, Place place)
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
            // If a place such as the dormitory cannot be opened, return to the main screen. If the main screen itself cannot be opened, return to the title.
            if (place is { Return: not null, Scene: not "MainScene" }) SystemUI.GetInstance()?.OpenDialog1Button(Title, PlaceFault, static () => ButtonFunctionTools.BackToMain());
            else SystemUI.GetInstance()?.OpenDialog1Button(Title, SceneFault, static () => ButtonFunctionTools.OpenLoginScene());
        }
    }
}
