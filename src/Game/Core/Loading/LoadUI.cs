using static Kelto.AddressableTools;

namespace Kelto;

/// <summary>
/// Covers the screen during a load: <c>await LoadUI.Cover(() => shop.InitializeAsync());</c>
/// The cover always closes when the work ends, even if it fails.
/// </summary>
public sealed class LoadUI : Component
{
    [Authored] public LoadUI_FullScreen loadingPanel_FullScreen = null!;
    [Authored] public SceneObject loadingPanel_Simple = null!;

    readonly int[] covers = new int[3];

    public static LoadUI? GetInstance() => Only<LoadUI>.Instance;

    /// <summary>True if the loading screen hides the current scene completely.</summary>
    public static bool HidesScreen => GetInstance() is { loadingPanel_FullScreen.IsClosed: true };

    /// <summary>True while the screen must stay covered, because some work has not ended yet.</summary>
    public static bool IsNeeded => GetInstance() is { } overlay && overlay.covers.Any(static count => count > 0);

    /// <summary>
    /// Covers the screen while the work runs. The cover closes when all work that needs it has ended or failed.
    /// With <see cref="LoadUIType.Full"/>, the work begins when the screen is completely covered.
    /// </summary>
    public static async Task Cover(Func<Task> work, LoadUIType i_loadUIType = LoadUIType.Simple)
    {
        var overlay = GetInstance();
        overlay?.Change(i_loadUIType, 1);
        try
        {
            if (i_loadUIType == LoadUIType.Full) await MainThread.Until(() => !overlay.Exists() || HidesScreen);
            await work();
        }
        finally
        {
            overlay.OrNull()?.Change(i_loadUIType, -1);
        }
    }

    /// <summary>Covers the screen while the work runs, and returns the result of the work.</summary>
    /// <param name="i_loadUIType">With <see cref="LoadUIType.Full"/>, the work begins when the screen is completely covered.</param>
    public static async Task<T> Cover<T>(Func<Task<T>> work, LoadUIType i_loadUIType = LoadUIType.Simple)
    {
        T result = default!;
        await Cover(async () => { result = await work(); }, i_loadUIType);
        return result;
    }

    void Change(LoadUIType type, int difference)
    {
        var previousCount = covers[(int)type];
        covers[(int)type] += difference;
        if (previousCount > 0 == covers[(int)type] > 0) return;
        if (type == LoadUIType.Simple) loadingPanel_Simple.ActiveSelf = difference > 0;
        else if (type == LoadUIType.Full && difference > 0) loadingPanel_FullScreen.Open();
        else if (type == LoadUIType.Full) loadingPanel_FullScreen.Close();
    }
}
