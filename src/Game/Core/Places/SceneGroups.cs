using static Kelto.AddressableTools;

namespace Kelto;

/// <summary>Loads scenes that belong together, one group after the other.</summary>
public static class SceneGroups
{
    /// <summary>How much of the bar belongs to the scenes of a place, where these are set up afterwards.</summary>
    internal const float ScenesShare = 0.4f;

    const double PatienceInSetUp = 10;

    static readonly List<SceneLoad> m_sceneHandleList = [];
    static readonly AsyncLocal<bool> isSettingUp = new();
    static Task lastGroup = Task.CompletedTask;
    static CancellationTokenSource overtaking = new();

    static SceneGroups() => Loop.Restarted += static () =>
    {
        m_sceneHandleList.Clear();
        lastGroup = Task.CompletedTask;
    };

    extension(AddressableTools)
    {
        /// <summary>
        /// Loads the scenes of a place and brings them to life at one moment. A scene that cannot be had is left out; without any, the load fails.
        /// Groups come one after the other, however they are asked for; one that ends the run gives up all before it, wherever they are.
        /// </summary>
        /// <param name="i_loadSceneMode">Whether they take the place of all that are loaded.</param>
        /// <param name="i_begin">Runs when it is the group's turn.</param>
        /// <param name="i_replace">Runs when all is there, before the old scenes go.</param>
        public static Task LoadScenesAsync(Place i_place, SceneMode i_loadSceneMode, Action? i_done = null, Action? i_begin = null, Action? i_replace = null)
        {
            if (i_place.EndsRun)
            {
                overtaking.Cancel();
                (overtaking, lastGroup) = (new CancellationTokenSource(), Task.CompletedTask);
            }
            return lastGroup = Load(lastGroup, overtaking.Token);

            async Task Load(Task before, CancellationToken overtaken)
            {
                if (isSettingUp.Value) TellIfStuck(before, i_place.Scenes).Forget();
                await MainThread.Until(() => before.IsCompleted || overtaken.IsCancellationRequested);
                overtaken.ThrowIfCancellationRequested();
                await LoadUI.Cover(async () =>
                {
                    overtaken.ThrowIfCancellationRequested();
                    i_begin?.Invoke();
                    var (show, share) = (LoadUI_ProgressAction(i_place.Cover), i_place.SetUp is null ? 1 : ScenesShare);
                    await LoadScenes(i_place.Scenes, i_loadSceneMode, loaded => show(loaded * share), i_replace, overtaken);
                    if (i_place.SetUp is not null) await SetUp(i_place.SetUp, overtaken);
                    await Painter.UnpackSeen();
                    show(1);
                    // Only then does the graphics card let go of what the old scenes showed.
                    Tools.Collect();
                }, i_place.Cover);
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
    }

    static async Task SetUp(Func<Task> i_doneAsync, CancellationToken overtaken)
    {
        isSettingUp.Value = true;
        try
        {
            await i_doneAsync();
        }
        finally
        {
            // Without its scenes it may have failed, which is nobody's concern any more.
            overtaken.ThrowIfCancellationRequested();
        }
    }

    /// <summary>Scenes that are asked for while others are set up come after those. A set-up that awaits them would wait for itself.</summary>
    static async Task TellIfStuck(Task before, List<string> sceneNameList)
    {
        await MainThread.Delay(PatienceInSetUp);
        if (!before.IsCompleted)
            Log.Error($"{string.Join(" and ", sceneNameList)} must wait until the scenes are set up that asked for it. If they await it, neither ever ends.");
    }

    static async Task LoadScenes(List<string> sceneNameList, SceneMode i_loadSceneMode, Action<float> progressAction, Action? i_replace, CancellationToken overtaken)
    {
        var loads = sceneNameList.Where(Scenes.Exists).Select(static name => Scenes.Load(name, SceneMode.Add)).ToList();
        var done = Task.WhenAll(loads.Select(static load => load.Done));
        while (!done.IsCompleted && !overtaken.IsCancellationRequested)
        {
            progressAction(loads.Average(static load => load.Progress));
            await MainThread.NextFrame();
        }
        if (overtaken.IsCancellationRequested) loads.ForEach(static load => load.Unload());
        overtaken.ThrowIfCancellationRequested();
        loads.RemoveAll(static load => load.Status != SceneStatus.Loaded);
        if (loads.Count == 0 && sceneNameList.Count > 0) throw new ContentException($"{string.Join(" and ", sceneNameList)} cannot be loaded.");

        i_replace?.Invoke();
        if (i_loadSceneMode == SceneMode.Replace) Scenes.UnloadAll();
        foreach (var load in loads) load.Activate();
        m_sceneHandleList.AddRange(loads);
    }
}
