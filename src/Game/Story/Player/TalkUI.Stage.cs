using Kelto.AssetMenu;
using static Kelto.Pharagraphs;

namespace Kelto;

// Characters, effects, music and voice of the current line.
public sealed partial class TalkUI
{
    const float m_ShakeTime = 0.5f;
    const int m_ShakeRange = 20;

    const float ExitSeconds = 1.3f;

    static readonly Dictionary<ScreenEffect, (Color Color, float Alpha, float Seconds)> screenEffects = new()
    {
        [ScreenEffect.Dark] = (Color.Black, 1, 1), [ScreenEffect.Gray] = (Color.Black, 0.5f, 1), [ScreenEffect.Yellow] = (new Color(0.56f, 0.498f, 0.215f), 0.3f, 1),
        [ScreenEffect.White] = (Color.White, 1, 1), [ScreenEffect.Flash] = (Color.White, 1, 0.25f),
    };

    /// <summary>Contains everything except the text and buttons. It moves when the screen shakes.</summary>
    [Authored] public SceneObject stage = null!;

    [Authored] public SceneObject screenEffectObj = null!;
    [Authored] public Image screenEffectImg = null!;

    /// <summary>Material for the yellow screen effect. It adds the color to the picture, like the light of a lamp.</summary>
    [Authored] public Material lampLight = null!;

    [Authored] public AudioSource m_audioSource = null!;

    readonly LatestLoad backgrounds = new(), slides = new(), music = new(), voices = new();
    string lastBackground = "", lastBgmName = "";
    bool m_showUI = true;

    public void InitScreenEffect()
    {
        var node = m_nowParagraph!;
        if (node.screenShake) StartShaking();
        screenEffectObj.ActiveSelf = node.screenEffect != ScreenEffect.Null;
        if (!screenEffects.TryGetValue(node.screenEffect, out var effect)) return;
        Tweens.Stop(screenEffectImg);
        screenEffectImg.Color = effect.Color with { A = 0 };
        screenEffectImg.Material = node.screenEffect == ScreenEffect.Yellow ? lampLight : null;
        var fade = screenEffectImg.FadeTo(effect.Alpha, effect.Seconds);
        if (node.screenEffect == ScreenEffect.Flash) fade.Repeat(2, backAndForth: true);
    }

    public void StartShaking()
    {
        ResetShaking();
        stage.Transform.Shake(m_ShakeTime, new Vector3(0, m_ShakeRange, 0), maxDeviation: 0, fades: false).Then(ResetShaking);
        foreach (var position in Positions.Where(static position => position.IsTaken)) position.Flinch();
    }

    /// <summary>Shows or hides the text and all buttons. While they are hidden, a tap shows them again.</summary>
    public void SetUIDisplay(bool i_show)
    {
        m_showUI = i_show;
        ShowButtons(i_show);
        contentBoxClass.Object.ActiveSelf = i_show;
        actorNameField.ActiveSelf = i_show && m_actorNameText.Value != "";
        if (!i_show)
        {
            StopAutoDelay();
            SetFullScreenButtonInteractable(true);
            SetFullScreenButton(() => SetUIDisplay(true));
            return;
        }
        SetFullScreenButton(CheckNextContent);
        SetFullScreenButtonInteractable(!autoPlay);
        // Start the text again if it was not complete, or if a new line was loaded while the text was hidden.
        var text = talkContentPreset?.Content ?? "";
        if (!isLoading && text != "" && (contentBoxClass.m_isPlaying || contentBoxClass.contentText.Value != text))
            contentBoxClass.PlayParagraphs(text, WaitAfterText);
        else if (autoPlay) DelayBeforePlay(false);
    }

    /// <summary>Removes everything that belongs to the previous story.</summary>
    public void ResetUI()
    {
        foreach (var load in (LatestLoad[])[backgrounds, slides, music, voices]) load.Cancel();
        endFunction = null;
        talkContentPreset = null;
        isLoading = false;
        m_showUI = contentBoxClass.Object.ActiveSelf = true;
        SetFullScreenButton(CheckNextContent);
        SetFullScreenButtonInteractable(!autoPlay);
        StopAutoDelay();
        CGActTool.StopAll();
        ResetShaking();
        foreach (var position in Positions) position.Clear();
        storyView.Reset();
        group.Reset();
        m_audioSource.Stop();
        (speaker, backgroundSpeaker) = (null, null);
        m_log.Release();
        m_log.Hide();
        contentBoxClass.ResetUI();
        ShowButtons(false);
        titleUI.ActiveSelf = screenEffectObj.ActiveSelf = false;
        SetActorNameText("");
        ResetSlidePicture();
        Tweens.Stop(ground);
        ground.Alpha = 0;
        SetImageEmpty(backgroundImg);
        SetImageEmpty(loadBackgroundImg);
        ShowScenery(null, null);
    }

    protected override void OnUpdate()
    {
        if (!isTalking) return;
        storyView.Update();
        var isPlaying = contentBoxClass.m_isPlaying;
        foreach (var position in Positions) position.Speak(isPlaying && position == speaker, hasSpoken: !isPlaying && position == speaker);
        backgroundSpeaker.OrNull()?.Face?.Speak(isPlaying, hasSpoken: !isPlaying);
    }

    async Task SetStage()
    {
        var currentStory = storyCount;
        hasSetActorCGIndexs.Clear();
        CGActTool.StopAll();
        actorManager.Rearrange(curParagraphsActorCGs);
        var isOnFoot = IsSameScene();
        var entering = RemoveLeavingCharacters(isOnFoot);
        await Task.WhenAll([UpdateBackground(), UpdateSlideImage(), .. curParagraphsActorCGs.Select(ChangeCG)]);
        if (currentStory != storyCount || !isTalking) return;

        foreach (var (i, position) in Positions.Index())
        {
            if (!hasSetActorCGIndexs.Contains(i)) continue;
            position.Object.ActiveSelf = true;
            if (entering.Contains(position)) position.Enter(isOnFoot);
            position.lastCgName = curParagraphsActorCGs[i];
        }
        HighlightSpeaker();
        if (slidePicture.ActiveSelf) slidePicture.Transform.MoveXTo(group.FindFreePosition(Positions.Where(static position => position.IsTaken)), SlideSeconds).With(Ease.OutCubic);
        InitScreenEffect();
        await PlayMusic();
        await PlayVoice();
    }

    /// <summary>
    /// Returns true if characters walk in and out while the player watches. Otherwise, the scene changes at once.
    /// Characters walk if the background stays the same and at least one character stays, or if one character enters an empty scene.
    /// </summary>
    bool IsSameScene()
    {
        if (m_nowParagraph!.background is not "" and var next && next != lastBackground) return false;
        return Positions.Zip(curParagraphsActorCGs).Any(static pair => pair.First.IsTaken && pair.First.Displays(pair.Second))
            || !Positions.Any(static position => position.IsTaken) && curParagraphsActorCGs.Count(static name => name != "") == 1;
    }

    /// <summary>Removes the characters who are not part of the current line.</summary>
    /// <returns>The character slots that receive a new character.</returns>
    List<ActorPositionProperty> RemoveLeavingCharacters(bool isOnFoot)
    {
        var entering = new List<ActorPositionProperty>();
        foreach (var (position, name) in Positions.Zip(curParagraphsActorCGs))
        {
            if (position.IsTaken && position.Displays(name)) position.ResetOffsetScale();
            else if (name != "")
            {
                position.Clear();
                entering.Add(position);
            }
            else if (position.IsTaken) position.Leave(isOnFoot ? ExitSeconds : 0);
        }
        return entering;
    }

    /// <summary>Loads the backgrounds and characters of all possible next lines while the player reads the current one.</summary>
    void PreloadNextLines()
    {
        foreach (var next in m_nowParagraph!.childNodeIndex.Select(index => plotAssetMenu!.plotParagraphs[index]))
        {
            LoadBackground(next.background).Forget();
            for (var i = 0; i < Positions.Length; i++) Preload(PlotTools.GetCgName(next, i)).Forget();
        }

        static async Task Preload(string name)
        {
            if (name != "" && await LoadPortraitLayout(name) is { type: CharacterCGType.Spine } layout) await SpineTools.GetSpinePrefab(layout.name);
        }
    }

    async Task PlayMusic()
    {
        var name = m_nowParagraph!.BGM;
        if (name == "" || name == lastBgmName) return;
        lastBgmName = name;
        await music.Run(AddressableTools.LoadAssetAsync<AudioClip>(name, ReleaseMode.TalkPlot), static clip => AudioController.Instance?.PlayBGM(clip));
    }

    async Task PlayVoice()
    {
        if (m_nowParagraph?.voice is not { Length: > 0 } name) return;
        await voices.Run(AddressableTools.LoadAssetAsync<AudioClip>(name, ReleaseMode.TalkPlot), voice =>
        {
            AudioController.Instance?.AdjustVoiceVolume();
            m_audioSource.Clip = voice;
            m_audioSource.Play();
        });
    }

    void ResetShaking()
    {
        Tweens.Stop(stage.Transform);
        stage.Transform.LocalPosition = stage.Transform.LocalPosition with { Y = 0 };
    }
}
