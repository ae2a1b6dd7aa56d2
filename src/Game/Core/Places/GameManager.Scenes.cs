namespace Kelto;

public sealed partial class GameManager
{
    const string SceneFault = "畫面無法開啟，將回到標題畫面。";

    Place? now, before;

    /// <summary>Raised when a place is left, before it ends.</summary>
    public event Action? PlaceLeft;

    /// <summary>Raised when the player is about to leave for the title, where a new run begins.</summary>
    public event Action? RunEnding;

    /// <summary>The place that was opened last, by its scene.</summary>
    public string m_nowScene => now?.Scene ?? "";

    /// <summary>The one before it.</summary>
    public string m_prevScene => before?.Scene ?? "";

    /// <summary>What stands for this place in the menu that leads to others.</summary>
    public Enum? NowButton => now?.Button;

    /// <summary>Whoever has something to ask before the player leaves this place answers true, and goes on by the action that she is given.</summary>
    public Func<Action, bool>? Detain { get; set; }

    /// <summary>Goes to another place, which takes that of all that is loaded.</summary>
    /// <param name="i_done">Runs when it can be seen.</param>
    public void LoadScene(Place place, Action? i_done = null)
    {
        if (!ButtonFunctionTools.IsOpen(place.Scene) || !place.EndsRun && Detain?.Invoke(() => LoadScene(place, i_done)) == true) return;
        Detain = null;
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
        }, ReleasePrevScene, place.EndsRun ? EndRun : null));
    }

    /// <summary>Shows changed content to those who make it: the tables are read anew, and the place opens as if one had just come. False where there is no place yet.</summary>
    public async Task<bool> TakeUpContent()
    {
        if (now is null) return false;
        AddressableTools.ForgetLasting();
        await LoadUI.Cover(() => Task.WhenAll(PresetBatches.LoadAtStart(), PresetBatches.LoadAtLogin(), PresetBatches.LoadAtMainScene(), ConfigTools.LoadGameConfig()));
        await UISystem.Renew();
        var cameFrom = before;
        LoadScene(now);
        before = cameFrom;
        return true;
    }

    /// <summary>Adds a scene to what is open.</summary>
    public void LoadSceneAdditive(string sceneName, Func<Task>? i_doneAsync = null, Action? i_done = null)
    {
        var added = new Place(sceneName) { HasShortcutMenu = false, Cover = AddressableTools.LoadUIType.Simple, SetUp = i_doneAsync };
        Run(AddressableTools.LoadScenesAsync(added, SceneMode.Add, i_done));
    }

    /// <summary>Goes back to the place before this one, if it is one to return to.</summary>
    public bool LoadPrevScene(Action? i_done = null)
    {
        before?.Return?.Invoke(i_done);
        return before?.Return is not null;
    }

    /// <summary>The player leaves this place for another in the middle of something. If she returns from there, it opens again.</summary>
    public void LeaveOpen(Action open)
    {
        if (now?.Return is { } back) now = now with { Return = done => back(open + done) };
    }

    void ReleasePrevScene()
    {
        // Another way back to the title has come first, and the player is in a new run.
        if (IsDestroyed) throw new OperationCanceledException();
        PlaceLeft?.Invoke();
        AddressableTools.ReleaseScene();
        ObjectPooling.Release();
        Tools.CollectBeside();
    }

    /// <summary>The title comes with a root and a canvas of its own, so those of this run end before it begins.</summary>
    void EndRun()
    {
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
            SystemUI.GetInstance()?.OpenDialog1Button(Title, SceneFault, static () => ButtonFunctionTools.OpenLoginScene());
        }
    }
}
