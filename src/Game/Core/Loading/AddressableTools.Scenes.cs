namespace Kelto;

public static partial class AddressableTools
{
    static readonly List<SceneLoad> m_sceneHandleList = [];
    static Task lastGroup = Task.CompletedTask;

    /// <summary>
    /// Loads scenes that belong together and brings them to life at one moment. A scene that cannot be had is left out; without any, the load fails.
    /// Groups come one after the other, however they are asked for.
    /// </summary>
    /// <param name="i_loadSceneMode">Whether they take the place of all that are loaded.</param>
    /// <param name="i_doneAsync">Sets the scenes up while the screen is still covered.</param>
    /// <param name="i_begin">Runs when it is the group's turn.</param>
    /// <param name="i_replace">Runs when all is there, before the old scenes go.</param>
    public static Task LoadScenesAsync(List<string> sceneNameList, LoadUIType i_loadUIType, SceneMode i_loadSceneMode, Func<Task>? i_doneAsync = null,
        Action? i_done = null, Action? i_begin = null, Action? i_replace = null)
    {
        return lastGroup = Load(lastGroup);

        async Task Load(Task before)
        {
            await MainThread.Until(() => before.IsCompleted);
            await LoadUI.Cover(async () =>
            {
                i_begin?.Invoke();
                await LoadScenes(sceneNameList, i_loadSceneMode, LoadUI_ProgressAction(i_loadUIType), i_replace);
                if (i_doneAsync is not null) await i_doneAsync();
                // Only then does the graphics card let go of what the old scenes showed.
                Tools.Collect();
            }, i_loadUIType);
            i_done?.Invoke();
        }
    }

    /// <summary>Ends the scenes that were loaded here, and releases what was loaded for them.</summary>
    public static void ReleaseScene()
    {
        Release(ReleaseMode.Default);
        foreach (var load in m_sceneHandleList) load.Unload();
        m_sceneHandleList.Clear();
    }

    static async Task LoadScenes(List<string> sceneNameList, SceneMode i_loadSceneMode, Action<float> progressAction, Action? i_replace)
    {
        var loads = sceneNameList.Where(Scenes.Exists).Select(static name => Scenes.Load(name, SceneMode.Add)).ToList();
        var done = Task.WhenAll(loads.Select(static load => load.Done));
        while (!done.IsCompleted)
        {
            progressAction(loads.Average(static load => load.Progress));
            await MainThread.NextFrame();
        }
        loads.RemoveAll(static load => load.Status != SceneStatus.Loaded);
        if (loads.Count == 0 && sceneNameList.Count > 0) throw new ContentException($"{string.Join(" and ", sceneNameList)} cannot be loaded.");

        i_replace?.Invoke();
        if (i_loadSceneMode == SceneMode.Replace) Scenes.UnloadAll();
        foreach (var load in loads) load.Activate();
        m_sceneHandleList.AddRange(loads);
    }
}
