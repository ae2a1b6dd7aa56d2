using static Kelto.AddressableTools;

namespace Kelto;

/// <summary>
/// Loads groups of scenes one after another. A group is a scene of the game together with the scenes that belong to it, such as the shortcut menu.
/// </summary>
public static class SceneGroups
{
    /// <summary>Fraction of the progress bar (0 to 1) for loading the scenes. The rest is for their setup.</summary>
    internal const float SceneLoadFraction = 0.4f;

    const double SetUpTimeout = 10;

    static readonly List<SceneLoad> m_sceneHandleList = [];
    static readonly AsyncLocal<bool> isSettingUp = new();
    static Task lastGroup = Task.CompletedTask;
    static CancellationTokenSource cancellation = new();

    static SceneGroups() => Loop.Restarted += static () =>
    {
        m_sceneHandleList.Clear();
        lastGroup = Task.CompletedTask;
    };

    extension(AddressableTools)
    {
        /// <summary>
        /// Loads the scenes of a destination and activates all of them in the same frame. A missing scene is skipped. If all are missing, the task fails.
        /// Groups load in the order of the calls. A destination that ends the session cancels all earlier groups.
        /// </summary>
        /// <param name="i_loadSceneMode">Whether the scenes replace the loaded ones or are added to them.</param>
        /// <param name="i_begin">Runs when the load of this group begins.</param>
        /// <param name="i_replace">Runs when all scenes are loaded, before the old ones are unloaded.</param>
        public static Task LoadScenesAsync(Destination i_destination, SceneMode i_loadSceneMode, Action? i_done = null, Action? i_begin = null, Action? i_replace = null)
        {
            if (i_destination.EndsSession)
            {
                cancellation.Cancel();
                (cancellation, lastGroup) = (new CancellationTokenSource(), Task.CompletedTask);
            }
            return lastGroup = Load(lastGroup, cancellation.Token);

            async Task Load(Task previous, CancellationToken cancellationToken)
            {
                if (isSettingUp.Value) LogIfStuck(previous, i_destination.Scenes).Forget();
                await MainThread.Until(() => previous.IsCompleted || cancellationToken.IsCancellationRequested);
                cancellationToken.ThrowIfCancellationRequested();
                await LoadUI.Cover(async () =>
                {
                    cancellationToken.ThrowIfCancellationRequested();
                    i_begin?.Invoke();
                    var (show, sceneFraction) = (LoadUI_ProgressAction(i_destination.Cover), i_destination.SetUp is null ? 1 : SceneLoadFraction);
                    await LoadScenes(i_destination.Scenes, i_loadSceneMode, loaded => show(loaded * sceneFraction), i_replace, cancellationToken);
                    if (i_destination.SetUp is not null) await SetUp(i_destination.SetUp, cancellationToken);
                    await RenderPipeline.DecodeVisibleTextures();
                    show(1);
                    // Collect garbage now: the textures of the old scenes stay in graphics memory until then.
                    Tools.Collect();
                }, i_destination.Cover);
                i_done?.Invoke();
            }
        }

        /// <summary>Unloads the scenes that this class has loaded, and their assets.</summary>
        public static void ReleaseScene()
        {
            Release(ReleaseMode.Default);
            foreach (var load in m_sceneHandleList) load.Unload();
            m_sceneHandleList.Clear();
        }
    }

    static async Task SetUp(Func<Task> i_doneAsync, CancellationToken cancellationToken)
    {
        isSettingUp.Value = true;
        try
        {
            await i_doneAsync();
        }
        finally
        {
            // After a cancellation, ignore errors of the setup: its scenes may be gone.
            cancellationToken.ThrowIfCancellationRequested();
        }
    }

    /// <summary>Logs an error if the setup of a scene waits for another group. That group can only load after the setup, so both would wait forever.</summary>
    static async Task LogIfStuck(Task previous, List<string> sceneNameList)
    {
        await MainThread.Delay(SetUpTimeout);
        if (!previous.IsCompleted)
            Log.Error($"{string.Join(" and ", sceneNameList)} must wait until the scenes are set up that asked for it. If they await it, neither ever ends.");
    }

    static async Task LoadScenes(List<string> sceneNameList, SceneMode i_loadSceneMode, Action<float> progressAction, Action? i_replace, CancellationToken cancellationToken)
    {
        var loads = sceneNameList.Where(Scenes.Exists).Select(static name => Scenes.Load(name, SceneMode.Add)).ToList();
        var done = Task.WhenAll(loads.Select(static load => load.Done));
        while (!done.IsCompleted && !cancellationToken.IsCancellationRequested)
        {
            progressAction(loads.Average(static load => load.Progress));
            await MainThread.NextFrame();
        }
        if (cancellationToken.IsCancellationRequested) loads.ForEach(static load => load.Unload());
        cancellationToken.ThrowIfCancellationRequested();
        loads.RemoveAll(static load => load.Status != SceneStatus.Loaded);
        if (loads.Count == 0 && sceneNameList.Count > 0) throw new ContentException($"{string.Join(" and ", sceneNameList)} cannot be loaded.");

        i_replace?.Invoke();
        if (i_loadSceneMode == SceneMode.Replace) Scenes.UnloadAll();
        foreach (var load in loads) load.Activate();
        m_sceneHandleList.AddRange(loads);
    }
}
