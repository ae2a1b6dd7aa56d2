namespace Kelto;

/// <summary>What a unit says on an occasion: lines, each with a voice.</summary>
public sealed class TalkLineBase
{
    readonly Latest voices = new();
    AudioClip? curVoice;

    /// <summary>Null where the unit has nothing to say.</summary>
    public string[]? loadContent { get; private set; }

    public string[]? voice { get; private set; }

    /// <summary>The face that belongs to each line, where one does.</summary>
    public string[]? moods { get; private set; }

    /// <summary>What plays the voice; -1 is nothing.</summary>
    public int curAudioSourceIndex { get; private set; } = -1;

    public void LoadCharacterLinePlot(int characterID, TalkLineScene scene, TalkLineState state, TalkLineRelationShip relationship)
    {
        var lines = TalkLinePreset.Instance.GetTalkLinePreset(characterID, scene, state, relationship);
        (loadContent, voice, moods) = (lines?.generallines, lines?.voice, lines?.moods);
    }

    /// <summary>Any of the voices.</summary>
    public Task<AudioClip?> LoadVoice() => LoadVoice(Chance.Between(0, voice?.Length ?? 0));

    public async Task<AudioClip?> LoadVoice(int index)
        => curVoice = await AddressableTools.LoadAssetAsync<AudioClip>(voice?.ElementAtOrDefault(index), ReleaseMode.TalkPlot);

    public float GetCurrentVoiceLength() => curVoice?.Length ?? 0;

    /// <param name="doneAction">Runs when all is said; not when another voice cuts it off.</param>
    /// <param name="bCanbebreak">Whether what is less important may be said meanwhile.</param>
    public void PlayVoice(Action? doneAction, bool bStopOthers, bool bCanbebreak)
    {
        curAudioSourceIndex = -1;
        if (AudioController.Instance is not { } audio) return;
        audio.PlayVoice(curVoice, out var index, End, bStopOthers, bCanbebreak);
        curAudioSourceIndex = index;

        // Somebody else may speak there next, who is not to be stopped with her.
        void End()
        {
            curAudioSourceIndex = -1;
            doneAction?.Invoke();
        }
    }

    public void PlayRandomVoice(Action? doneAction, bool bStopOthers, bool bCanbebreak)
        => voices.Take(LoadVoice(), _ => PlayVoice(doneAction, bStopOthers, bCanbebreak)).Forget();

    /// <summary>Also what is still on its way.</summary>
    public void StopVoice()
    {
        voices.Drop();
        AudioController.Instance?.StopVoice(curAudioSourceIndex);
    }

    /// <summary>
    /// Types the next character, or the next tag as a whole, and shows what there is so far with all open tags closed.
    /// Begin with the position 0, no tags and an empty text, and go on until the end of the characters.
    /// </summary>
    /// <param name="saveWordType">The ends of the tags that are open, in the order in which they were opened.</param>
    public static void StringCommandHandle(Text cotentText, ref char[] contentArray, ref int nowContentCharAmount, ref List<string> saveWordType, ref string nowShowContent)
    {
        var start = nowContentCharAmount;
        // A sign that no other follows is no tag.
        var end = contentArray[start] == '<' ? Array.IndexOf(contentArray, '>', start) : -1;
        var step = new string(contentArray, start, end < 0 ? 1 : end + 1 - start);
        if (end >= 0 && step.StartsWith("</", StringComparison.Ordinal)) saveWordType.Remove(step);
        else if (end >= 0) saveWordType.Add(EndOf(step));
        nowShowContent += step;
        nowContentCharAmount += step.Length;
        cotentText.Value = nowShowContent + string.Concat(saveWordType.AsEnumerable().Reverse());
    }

    /// <summary>"&lt;/color&gt;" for "&lt;color=#ffffff&gt;".</summary>
    static string EndOf(string tag) => $"</{tag[1..].Split('=', '>')[0]}>";
}
