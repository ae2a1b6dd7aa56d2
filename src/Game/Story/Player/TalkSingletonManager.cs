namespace Kelto;

/// <summary>Tells stories, wherever the player is: one at a time, over everything else.</summary>
public sealed class TalkSingletonManager : Singleton<TalkSingletonManager>
{
    const string CanvasName = "TalkUICanvas";

    /// <summary>Far from what the cameras of the scenes see.</summary>
    static readonly Vector3 place = new(0, 200, 0);

    SceneObject? uiCanvasGO;
    TalkUIControl? uiControl;
    GameManager? root;
    bool isDropped;

    /// <summary>The player has gone back to the title, or elsewhere, so nothing may come after the story.</summary>
    public bool HasLeft => isDropped || root is { IsDestroyed: true };

    /// <summary>Also while a story is still on its way.</summary>
    public bool IsTalking { get; private set; }

    /// <summary>Begins a story, unless another one is being told. The task ends when it has begun.</summary>
    /// <param name="afterTalk">Runs once when it has ended, also where there is no such story.</param>
    /// <param name="bPlayOriBGM">Whether the music that plays now comes back then.</param>
    public async Task PlayPlot(int nowPlotNumber, Action afterTalk, bool bPlayOriBGM)
    {
        if (IsTalking) return;
        (IsTalking, isDropped) = (true, false);
        root = GameManager.GetInstance();
        root?.RunEnding += DropPlot;
        var lessons = root is null ? null : TutorialControlManager.Instance?.ShowManager;
        var hadTip = lessons?.IsTipShowUIOn == true;
        lessons?.HideAll(null);

        var hasBegun = false;
        try
        {
            // While the story loads, the player must not open another screen below it.
            hasBegun = await LoadUI.Cover(async () =>
            {
                if (uiCanvasGO == null) await InitTalkManager();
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
            root?.RunEnding -= DropPlot;
            AddressableTools.ReleaseTalkPlotDict();
            // Release the session: this object outlives it.
            (isDropped, root) = (HasLeft, null);
            if (HasLeft) return;
            if (hadTip) lessons!.RestoreTipShowUI();
            afterTalk();
        }
    }

    /// <summary>Ends the story as if the player had skipped it.</summary>
    public void StopPlot() => uiControl?.Skip();

    /// <summary>Ends the story without what was to come after it.</summary>
    public void DropPlot() => isDropped = IsTalking;

    public void DoBeforeTalk() => ShowCanvas(true);

    public void DoAfterTalk() => ShowCanvas(false);

    public async Task InitTalkManager()
    {
        Log.Info("InitTalkManager");
        var template = GameAssetReference.GetInstance()!.Find(CanvasName);
        Log.Info(template.Name);
        Transform.Position = place;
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
        if (uiCanvasGO != null) uiCanvasGO.ActiveSelf = isShown;
    }
}
