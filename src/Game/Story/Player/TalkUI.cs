using System.Collections;

namespace Kelto;

/// <summary>Plays a story line by line. The next line appears when the player taps or selects a choice, or by itself in automatic playback.</summary>
public sealed partial class TalkUI : UIView<TalkUIControl>
{
    const float TitleSeconds = 3, TitleFadeSeconds = 1, NameMargin = 80;

    [Authored] public Button nextDialogueBtn = null!;
    [Authored] public Button logBtn = null!;
    [Authored] public Button skipBtn = null!;
    [Authored] public Button hideBtn = null!;
    [Authored] public Button autoBtn = null!;
    [Authored] public Image autoImage = null!;
    [Authored] public SceneObject topLeftToolObj = null!;
    [Authored] public SceneObject topRightToolObj = null!;
    [Authored] public SceneObject actorNameField = null!;
    [Authored] public RectTransform actorNameFieldRect = null!;
    [Authored] public Text m_actorNameText = null!;
    [Authored] public Image namePlate = null!;

    /// <summary>Color of the name plate if the speaker is not visible. It shows that the name does not belong to a visible character.</summary>
    [Authored] public Color hiddenSpeakerColor = Color.White;

    [Authored] public SceneObject titleUI = null!;
    [Authored] public Image titleBackgroundImg = null!;
    [Authored] public Button titleBackgroundBtn = null!;
    [Authored] public Image titleBarImg = null!;
    [Authored] public Text titleTextTxt = null!;
    [Authored] public ActorUI actorManager = null!;
    [Authored] public ContentBoxClass contentBoxClass = null!;
    [Authored] public TalkUI_Log m_log = null!;
    [Authored] public AudioClip? titleSound;
    [Authored] public AudioClip? optionSound;

    PlotAssetMenu? plotAssetMenu;
    Action? endFunction;
    Routine? titleTimer;
    bool isPlayOriBGM = true;

    /// <summary>Number of stories started so far. After a load, the code compares it to find out whether another story has started.</summary>
    int storyCount;

    public bool isTalking { get; private set; }

    /// <summary>True while a story is playing, but not during its title.</summary>
    public bool isSkipAvailable { get; private set; }

    /// <summary>Prepares the view. Called once, when the canvas is created.</summary>
    public async Task Init()
    {
        // Hide the view until the first story starts.
        Hide(false);
        m_log.Initialize();
        actorManager.Initialize();
        storyView = new StoryView(actorManager.Transform, backgroundView);
        group = new CharacterArrangement(storyView, normalColor, darken);
        var sprites = await Task.WhenAll(
            AddressableTools.LoadAssetSpriteAsync("auto_on_icn", ReleaseMode.DontRelease),
            AddressableTools.LoadAssetSpriteAsync("auto_off_icn", ReleaseMode.DontRelease));
        (autoSprite, noAutoSprite) = (sprites[0], sprites[1]);
        AutoPlay(false);

        SetLogButton(ShowLog);
        SetAutoPlayButton(() => AutoPlay(!autoPlay));
        m_log.SetLogCloseButton(CloseLog);
        SetSkipButton(Skip);
        SetHideButton(() => SetUIDisplay(!m_showUI));
        SetFullScreenButton(CheckNextContent);
        SetFullScreenButtonInteractable(true);
        contentBoxClass.SetSeletionButton(SelectionButton);
        ResetUI();
    }

    public void PlayPlot(PlotAssetMenu plot, Action afterTalk, bool bPlayOriBGM)
    {
        ResetUI();
        Show(false);
        storyCount++;
        (plotAssetMenu, isTalking, isSkipAvailable, isPlayOriBGM, endFunction) = (plot, true, false, bPlayOriBGM, afterTalk);
        if (bPlayOriBGM) AudioController.Instance?.RecordBGM();
        if (TalkContentPreset.Instance.Find(plot.plotTitleID) is not { } title)
        {
            StartStory();
            return;
        }
        ShowTitle(title.Content);
        SetTitleBackgroundButton(() => EndTitle(StartStory));
        titleTimer = this.StartRoutine(EndTitleLater());
    }

    /// <summary>Ends the story and resets the view. The callback after the story runs last, because it may start another story.</summary>
    /// <param name="isError">True if the story could not start.</param>
    public void EndPlot(bool isError)
    {
        if (!isTalking) return;
        Routines.StopAll(this);
        Routines.StopAll(contentBoxClass);
        (isTalking, isSkipAvailable, plotAssetMenu) = (false, false, null);
        if (!isError) ResetSlidePicture();
        if (isPlayOriBGM) AudioController.Instance?.PlayRecordBGM();
        (lastBgmName, lastBackground) = ("", "");
        var afterTalk = endFunction;
        ResetUI();
        TalkSingletonManager.Instance?.DoAfterTalk();
        afterTalk?.Invoke();
    }

    public void Skip()
    {
        if (isSkipAvailable) EndPlot(false);
    }

    /// <summary>Ends the story after the player has left it. The earlier music does not return, because the new scene has its own.</summary>
    public void Abandon()
    {
        isPlayOriBGM = false;
        EndPlot(false);
    }

    public void ShowTitle(string i_title)
    {
        titleUI.ActiveSelf = true;
        AudioController.Instance?.PlaySE(titleSound);
        titleTextTxt.Value = i_title;
        foreach (var part in (Graphic[])[titleBackgroundImg, titleBarImg, titleTextTxt])
        {
            // The title of the previous story may still be fading out. Stop that fade.
            Tweens.Stop(part);
            part.Color = Color.White with { A = 0 };
            part.FadeTo(1, TitleFadeSeconds);
        }
        titleBarImg.FillAmount = 0;
        titleBarImg.FillTo(1, TitleFadeSeconds).With(Ease.OutCubic);
    }

    /// <summary>Fades out the title. The callback runs at once, so the story starts during the fade.</summary>
    public void EndTitle(Action i_onComplete)
    {
        SetTitleBackgroundButton(static () => { });
        titleTimer?.Stop();
        titleBarImg.FadeTo(0, TitleFadeSeconds);
        titleTextTxt.FadeTo(0, TitleFadeSeconds);
        titleBackgroundImg.FadeTo(0, TitleFadeSeconds).Then(() => titleUI.ActiveSelf = false);
        i_onComplete();
    }

    public void SetActorNameText(string i_name)
    {
        m_actorNameText.Value = i_name;
        actorNameField.ActiveSelf = m_showUI && i_name != "";
        MoveNamePlate(right: (speaker?.TargetX ?? backgroundSpeaker.OrNull()?.Eyes.X) > 0);
        namePlate.Color = speaker is null && backgroundSpeaker is null ? hiddenSpeakerColor : Color.White;
    }

    /// <summary>Moves the name plate to the speaker's side of the screen, and mirrors the plate if that is the right side.</summary>
    void MoveNamePlate(bool right)
    {
        var side = right ? -1 : 1;
        actorNameFieldRect.Width = m_actorNameText.PreferredWidth + NameMargin;
        actorNameFieldRect.Pivot = new Vector2(right ? 1 : 0, 0);
        actorNameFieldRect.AnchoredPosition = actorNameFieldRect.AnchoredPosition with { X = -side * MathF.Abs(actorNameFieldRect.AnchoredPosition.X) };
        namePlate.Transform.LocalScale = new Vector3(side, 1, 1);
    }

    public void SetLogButton(Action i_action) => logBtn.Clicked = i_action;

    public void SetAutoPlayButton(Action i_action) => autoBtn.Clicked = i_action;

    public void SetSkipButton(Action i_action) => skipBtn.Clicked = i_action;

    public void SetHideButton(Action i_action) => hideBtn.Clicked = i_action;

    public void SetFullScreenButton(Action i_action) => nextDialogueBtn.Clicked = i_action;

    public void SetTitleBackgroundButton(Action i_action) => titleBackgroundBtn.Clicked = i_action;

    public void SetFullScreenButtonInteractable(bool i_interactable) => nextDialogueBtn.Interactable = i_interactable;

    public void SetLogButtonActive(bool i_active) => logBtn.Object.ActiveSelf = i_active;

    IEnumerator EndTitleLater()
    {
        yield return Wait.Seconds(TitleSeconds);
        EndTitle(StartStory);
    }

    void ShowButtons(bool areShown) => topLeftToolObj.ActiveSelf = topRightToolObj.ActiveSelf = areShown;
}
