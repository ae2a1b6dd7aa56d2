namespace Kelto;

/// <summary>The canvas on which stories are told.</summary>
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

    /// <summary>Fetches what the story shows, and begins it.</summary>
    /// <returns>False where there is no such story, or nobody to hear it any more.</returns>
    public async Task<bool> PlayPlot(int nowPlotNumber, Action afterTalk, bool bPlayOriBGM)
    {
        TalkSingletonManager.Instance?.DoBeforeTalk();
        if (await PlotTools.GetPlotAssetMenu(nowPlotNumber) is not { } plot) return false;
        // The first story of all is told before the player has come to the menus, where the tables are loaded.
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
