namespace Kelto;

/// <summary>Plays stories on top of any scene, one at a time.</summary>
public sealed class TalkSingletonManager : Singleton<TalkSingletonManager>
{
    const string CanvasName = "TalkUICanvas";

    /// <summary>World position of the story canvas, outside the view of all scene cameras.</summary>
    static readonly Vector3 canvasPosition = new(0, 200, 0);

    SceneObject? uiCanvasGO;
    TalkUIControl? uiControl;
    GameManager? root;
    bool isAborted;

    /// <summary>True if the player has left the story, for example to the title screen. The callback after the story must then not run.</summary>
    public bool HasLeft => isAborted || root is { IsDestroyed: true };

    /// <summary>True while a story is loading or playing.</summary>
    public bool IsTalking { get; private set; }

    /// <summary>Starts a story. Does nothing if another story is playing. The task ends when the story has started.</summary>
    /// <param name="afterTalk">Called once when the story has ended, or if the story does not exist. Not called if the player has left the story.</param>
    /// <param name="bPlayOriBGM">True to play the current music again after the story.</param>
    public async Task PlayPlot(int nowPlotNumber, Action afterTalk, bool bPlayOriBGM)
    {
        if (IsTalking) return;
        (IsTalking, isAborted) = (true, false);
        root = GameManager.GetInstance();
        root?.SessionEnding += AbortPlot;
        var lessons = root is null ? null : TutorialControlManager.Instance?.ShowManager;
        var hadTip = lessons?.IsTipShowUIOn == true;
        lessons?.HideAll(null);

        var hasBegun = false;
        try
        {
            // Cover the screen while the story loads. Otherwise, the player could open another screen below the story.
            hasBegun = await LoadUI.Cover(async () =>
            {
                if (!uiCanvasGO.Exists()) await InitTalkManager();
                return await uiControl!.PlayPlot(nowPlotNumber, End, bPlayOriBGM);
            });
        }
        finally
        {
            if (!hasBegun)
            {
                DoAfterTalk();
                End();
            }
        }

        void End()
        {
            IsTalking = false;
            root?.SessionEnding -= AbortPlot;
            AddressableTools.ReleaseTalkPlotDict();
            // Remove the reference to the game manager. This object exists longer, and would keep the manager in memory.
            (isAborted, root) = (HasLeft, null);
            if (HasLeft) return;
            if (hadTip) lessons!.RestoreTipShowUI();
            afterTalk();
        }
    }

    /// <summary>Ends the story as if the player had skipped it.</summary>
    public void StopPlot() => uiControl?.Skip();

    /// <summary>Ends the story without running the callback after it.</summary>
    public void AbortPlot() => isAborted = IsTalking;

    public void DoBeforeTalk() => ShowCanvas(true);

    public void DoAfterTalk() => ShowCanvas(false);

    public async Task InitTalkManager()
    {
        Log.Info("InitTalkManager");
        var template = GameAssetReference.GetInstance()!.Find(CanvasName);
        Log.Info(template.Name);
        Transform.Position = canvasPosition;
        uiCanvasGO = template.Copy(Object);
        uiControl = uiCanvasGO.Get<TalkUIControl>()!;
        await uiControl.InitializeAsync(uiCanvasGO, null);
        uiCanvasGO.ActiveSelf = false;
    }

    protected override void OnUpdate()
    {
        if (IsTalking && HasLeft) uiControl?.talkUIView.Abandon();
    }

    void ShowCanvas(bool isShown)
    {
        if (uiCanvasGO.Exists()) uiCanvasGO.ActiveSelf = isShown;
    }
}
