namespace Kelto;

/// <summary>The lines that a unit can say on one occasion, with their voices.</summary>
public sealed class TalkLineBase
{
    readonly LatestLoad voices = new();
    AudioClip? curVoice;

    /// <summary>Texts of the lines; null if the unit has none for this occasion.</summary>
    public string[]? loadContent { get; private set; }

    public string[]? voice { get; private set; }

    /// <summary>Mood of the facial expression for each line, for example "joy"; null if no moods are defined.</summary>
    public string[]? moods { get; private set; }

    /// <summary>Index of the audio source that plays the voice; -1 if none does.</summary>
    public int curAudioSourceIndex { get; private set; } = -1;

    public void LoadCharacterLinePlot(int characterID, TalkLineScene scene, TalkLineState state, TalkLineRelationShip relationship)
    {
        var lines = TalkLinePreset.Instance.GetTalkLinePreset(characterID, scene, state, relationship);
        (loadContent, voice, moods) = (lines?.generallines, lines?.voice, lines?.moods);
    }

    /// <summary>Loads the voice of a random line.</summary>
    public Task<AudioClip?> LoadVoice() => LoadVoice(Chance.Between(0, voice?.Length ?? 0));

    public async Task<AudioClip?> LoadVoice(int index)
        => curVoice = await AddressableTools.LoadAssetAsync<AudioClip>(voice?.ElementAtOrDefault(index), ReleaseMode.TalkPlot);

    public float GetCurrentVoiceLength() => curVoice?.Length ?? 0;

    /// <summary>Plays the loaded voice.</summary>
    /// <param name="doneAction">Runs at the end of the line, unless another voice interrupts it.</param>
    /// <param name="bStopOthers">True to stop the other voices first.</param>
    /// <param name="bCanbebreak">True if a less important line can interrupt this one.</param>
    /// <param name="lowersMusic">True to make the music quieter during the line.</param>
    public void PlayVoice(Action? doneAction, bool bStopOthers, bool bCanbebreak, bool lowersMusic = true)
    {
        curAudioSourceIndex = -1;
        if (AudioController.Instance is not { } audio) return;
        audio.PlayVoice(curVoice, out var index, End, bStopOthers, bCanbebreak, lowersMusic);
        curAudioSourceIndex = index;

        // Release the audio source. Another unit may use it next, and must not be stopped by this one.
        void End()
        {
            curAudioSourceIndex = -1;
            doneAction?.Invoke();
        }
    }

    public void PlayRandomVoice(Action? doneAction, bool bStopOthers, bool bCanbebreak)
        => voices.Run(AudioController.InTime(LoadVoice()), voice =>
        {
            curVoice = voice;
            PlayVoice(doneAction, bStopOthers, bCanbebreak);
        }).Forget();

    /// <summary>Stops the voice, even if it is still being loaded.</summary>
    public void StopVoice()
    {
        voices.Cancel();
        AudioController.Instance?.StopVoice(curAudioSourceIndex);
    }

    /// <summary>
    /// Shows one more character of a text that is being typed. A formatting tag, such as "&lt;b&gt;", is added as a whole. Call this method repeatedly until
    /// the end of the text; begin with position 0, no open tags and an empty text.
    /// </summary>
    /// <param name="saveWordType">Closing tags for the tags that are open, in the order in which they were opened.</param>
    public static void StringCommandHandle(Text cotentText, ref char[] contentArray, ref int nowContentCharAmount, ref List<string> saveWordType, ref string nowShowContent)
    {
        var start = nowContentCharAmount;
        // A "<" without a ">" does not begin a tag, so it is shown as normal text.
        var end = contentArray[start] == '<' ? Array.IndexOf(contentArray, '>', start) : -1;
        var step = new string(contentArray, start, end < 0 ? 1 : end + 1 - start);
        if (end >= 0 && step.StartsWith("</", StringComparison.Ordinal)) saveWordType.Remove(step);
        else if (end >= 0) saveWordType.Add(EndOf(step));
        nowShowContent += step;
        nowContentCharAmount += step.Length;
        cotentText.Value = nowShowContent + string.Concat(saveWordType.AsEnumerable().Reverse());
    }

    /// <summary>Returns the closing tag: "&lt;/color&gt;" for "&lt;color=#ffffff&gt;".</summary>
    static string EndOf(string tag) => $"</{tag[1..].Split('=', '>')[0]}>";
}
