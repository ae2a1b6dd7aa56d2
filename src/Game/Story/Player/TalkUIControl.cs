namespace Kelto;

/// <summary>Controls the canvas that displays stories.</summary>
public sealed class TalkUIControl : UIControl
{
    const float ShowSeconds = 0.3f;

    [Authored] public TalkUI talkUIView = null!;

    public override Task InitializeAsync(SceneObject? rootUIObject, SceneObject? rootUITopObject)
    {
        ShowUIObserver.Register(() => talkUIView.Show(false, ShowSeconds));
        HideUIObserver.Register(() => talkUIView.Hide(false, ShowSeconds));
        talkUIView.Initialize(talkUIView.Object, this);
        return talkUIView.Init();
    }

    /// <summary>Loads a story with its assets and starts it.</summary>
    /// <returns>False if the story does not exist, or if the player has left during the load.</returns>
    public async Task<bool> PlayPlot(int nowPlotNumber, Action afterTalk, bool bPlayOriBGM)
    {
        TalkSingletonManager.Instance?.DoBeforeTalk();
        if (await PlotTools.GetPlotAssetMenu(nowPlotNumber) is not { } plot) return false;
        // The story texts are usually loaded with the main menus. The first story of the game plays earlier, so load them here.
        if (TalkContentPreset.Instance.Length == 0) await TalkContentPreset.Instance.InitializeAsync();
        await AddressableTools.DownloadLabelsAsync(PlotTools.GetAddressableGroupNames(plot), AddressableTools.LoadUIType.Full);
        if (TalkSingletonManager.Instance is { HasLeft: true }) return false;
        talkUIView.PlayPlot(plot, afterTalk, bPlayOriBGM);
        return true;
    }

    public void Skip() => talkUIView.Skip();

    public bool IsTalking() => talkUIView.isTalking;

    public override void EnableInteractable(bool enable) => talkUIView.EnableInteractable(enable);

    public override void EnableBlocksRaycasts(bool enable) => talkUIView.EnableBlocksRaycasts(enable);
}
