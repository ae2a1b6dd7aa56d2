using System.Collections;

namespace Kelto;

public sealed partial class TalkUI
{
    const float AutoDelaySeconds = 1;

    Sprite? autoSprite, noAutoSprite;
    TalkContentPreset? talkContentPreset;
    Routine? autoDelay;
    int nowIndex;
    bool autoPlay, isLoading;

    Pharagraphs? m_nowParagraph => plotAssetMenu?.plotParagraphs[nowIndex];

    /// <summary>Continues after the current line: shows its choices or the next line, or ends the story.</summary>
    public async Task NextContent()
    {
        if (isLoading || m_nowParagraph is not { } node) return;
        if (node is not { optionAID: 0, optionBID: 0, optionCID: 0 }) InitSelection();
        else if (node.childNodeIndex.Count == 0) EndPlot(false);
        else if (node.childNodeIndex.Count == 1)
        {
            nowIndex = node.childNodeIndex[0];
            await LoadContent();
        }
    }

    /// <summary>Shows the current line, or the next one that has a text. If there is none, ends the story and returns false.</summary>
    public async Task<bool> LoadContent()
    {
        ResetSlidePicture();
        var skipped = new HashSet<int>();
        while (!LoadTalkContentPreset())
        {
            if (m_nowParagraph!.childNodeIndex is [var first, ..] && skipped.Add(nowIndex)) nowIndex = first;
            else
            {
                EndPlot(false);
                return false;
            }
        }
        isLoading = true;
        var currentStory = storyCount;
        try
        {
            await ContentInit();
        }
        finally
        {
            if (currentStory == storyCount) isLoading = false;
        }
        return true;
    }

    /// <summary>
    /// Finds the text and the speaker of the current line. Returns false if there is no text, for example because no team member can speak it.
    /// </summary>
    public bool LoadTalkContentPreset()
    {
        var node = m_nowParagraph!;
        AssignTeamMembers(node);
        if (node.pharagraphsID > 0) talkContentPreset = TalkContentPreset.Instance.Find(node.pharagraphsID);
        else
        {
            if (node.actor != "") SetTeamActor(node.actor[0]);
            talkContentPreset = curTeamActorPreset is { } speaker ? GetPersonalityContent(speaker) : null;
        }
        return talkContentPreset is not null;
    }

    /// <summary>Shows the current line with its characters, background and effects.</summary>
    public async Task ContentInit()
    {
        var (currentStory, line) = (storyCount, talkContentPreset!);
        StopAutoDelay();
        var icon = line.actorCg == "" ? null : await AddressableTools.LoadAssetSpriteAsync(line.actorCg, ReleaseMode.TalkPlot);
        if (currentStory != storyCount || !isTalking) return;

        var (name, text) = (curTeamActorPreset?.name ?? line.actorName, line.Content);
        m_log.AddLogContent(new TalkUI_Log.LogInfo(icon, name, text));
        await SetStage();
        if (currentStory != storyCount || !isTalking) return;

        SetActorNameText(name);
        contentBoxClass.SetContentFieldActive(text != "");
        contentBoxClass.SetNextHintActive(false);
        if (text != "") contentBoxClass.PlayParagraphs(text, WaitAfterText);
        InitCGAct();
        PreloadNextLines();
    }

    /// <summary>Shows the choices of the current line. Does nothing if no choice has a text.</summary>
    public void InitSelection()
    {
        if (contentBoxClass.AnyActiveOption()) return;
        var node = m_nowParagraph!;
        foreach (var (i, id) in ((int[])[node.optionAID, node.optionBID, node.optionCID]).Index())
            contentBoxClass.SetOptionText(i, TalkContentPreset.Instance.Find(id)?.Content ?? "");
        if (!contentBoxClass.AnyActiveOption()) return;
        contentBoxClass.MoveChoices(toLeft: speaker?.TargetX > 0);
        AudioController.Instance?.PlaySE(optionSound);
        contentBoxClass.SetNextHintActive(false);
        DarkAllCG();
        StopAutoDelay();
    }

    /// <summary>Continues with the line that belongs to the selected choice. If there is none, continues with the first of the next lines.</summary>
    public void SelectionButton(int i_index)
    {
        if (isLoading || m_nowParagraph is not { } node) return;
        contentBoxClass.CloseOptions();
        if (node.childNodeIndex.Count == 0)
        {
            EndPlot(false);
            return;
        }
        nowIndex = node.childNodeIndex[i_index < node.childNodeIndex.Count ? i_index : 0];
        LoadContent().Forget();
    }

    /// <summary>Called when the player taps the screen. Completes the text if it is still being typed; otherwise shows the next line.</summary>
    public void CheckNextContent()
    {
        if (isLoading) return;
        if (contentBoxClass.m_isPlaying) Reveal();
        else NextContent().Forget();
    }

    /// <summary>Turns automatic playback on or off. While it is on, a tap does not continue the story.</summary>
    public void AutoPlay(bool i_on)
    {
        StopAutoDelay();
        autoPlay = i_on;
        SetFullScreenButtonInteractable(!i_on);
        autoImage.Sprite = i_on ? autoSprite : noAutoSprite;
        if (i_on && !contentBoxClass.m_isPlaying) NextContent().Forget();
    }

    /// <summary>Shows the next line after <see cref="AutoDelaySeconds"/>.</summary>
    /// <param name="i_reveal">True to complete the current text at once.</param>
    public void DelayBeforePlay(bool i_reveal)
    {
        if (i_reveal && contentBoxClass.m_isPlaying) contentBoxClass.RevealAllContent();
        StopAutoDelay();
        autoDelay = this.StartRoutine(ContinueAfterDelay());
    }

    public void ShowLog()
    {
        contentBoxClass.SetContentFieldActive(false);
        contentBoxClass.SetNextHintActive(false);
        ShowButtons(false);
        actorNameField.ActiveSelf = false;
        m_log.Show();
        StopAutoDelay();
        SetFullScreenButtonInteractable(false);
    }

    public void CloseLog()
    {
        if (talkContentPreset?.Content is { Length: > 0 }) contentBoxClass.SetContentFieldActive(true);
        if (autoPlay) DelayBeforePlay(true);
        else
        {
            Reveal();
            SetFullScreenButtonInteractable(true);
        }
        actorNameField.ActiveSelf = m_actorNameText.Value != "";
        ShowButtons(true);
        m_log.Hide();
    }

    void StartStory() => Walk().Forget();

    async Task Walk()
    {
        ShowButtons(true);
        isSkipAvailable = true;
        // The title still covers the screen, so the plain image behind the backgrounds can appear without a fade.
        if (titleUI.ActiveSelf) ground.Alpha = 1;
        LoadTeam();
        nowIndex = plotAssetMenu!.plotParagraphs.FindIndex(static node => node.parentNodeIndex.Count == 0);
        if (nowIndex < 0) EndPlot(true);
        else await LoadContent();
    }

    void Reveal()
    {
        contentBoxClass.RevealAllContent();
        contentBoxClass.SetNextHintActive(!contentBoxClass.AnyActiveOption());
    }

    void WaitAfterText()
    {
        if (autoPlay) DelayBeforePlay(false);
        else contentBoxClass.SetNextHintActive(true);
    }

    IEnumerator ContinueAfterDelay()
    {
        while (m_log.IsShowUI()) yield return null;
        yield return Wait.Seconds(AutoDelaySeconds);
        autoDelay = null;
        NextContent().Forget();
    }

    void StopAutoDelay()
    {
        autoDelay?.Stop();
        autoDelay = null;
    }
}
