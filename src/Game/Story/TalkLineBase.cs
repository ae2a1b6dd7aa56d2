namespace Kelto;

/// <summary>What a unit says on an occasion: lines, each with a voice.</summary>
public sealed class TalkLineBase
{
    AudioClip? curVoice;

    /// <summary>Null where the unit has nothing to say.</summary>
    public string[]? loadContent { get; private set; }

    public string[]? voice { get; private set; }

    /// <summary>What plays the voice; -1 is nothing.</summary>
    public int curAudioSourceIndex { get; private set; } = -1;

    public void LoadCharacterLinePlot(int characterID, TalkLineScene scene, TalkLineState state, TalkLineRelationShip relationship)
    {
        var lines = TalkLinePreset.Instance.GetTalkLinePreset(characterID, scene, state, relationship);
        (loadContent, voice) = (lines?.generallines, lines?.voice);
    }

    /// <summary>Any of the voices.</summary>
    public Task LoadVoice() => LoadVoice(Chance.Between(0, voice?.Length ?? 0));

    public async Task LoadVoice(int index)
        => curVoice = await AddressableTools.LoadAssetAsync<AudioClip>(voice?.ElementAtOrDefault(index), ReleaseMode.TalkPlot);

    public float GetCurrentVoiceLength() => curVoice?.Length ?? 0;

    /// <param name="doneAction">Runs when all is said; not when another voice cuts it off.</param>
    /// <param name="bCanbebreak">Whether what is less important may be said meanwhile.</param>
    public void PlayVoice(Action? doneAction, bool bStopOthers, bool bCanbebreak)
    {
        curAudioSourceIndex = -1;
        if (AudioController.Instance is not { } audio) return;
        audio.PlayVoice(curVoice, out var index, doneAction, bStopOthers, bCanbebreak);
        curAudioSourceIndex = index;
    }

    public void PlayRandomVoice(Action? doneAction, bool bStopOthers, bool bCanbebreak)
    {
        Play().Forget();

        async Task Play()
        {
            await LoadVoice();
            PlayVoice(doneAction, bStopOthers, bCanbebreak);
        }
    }

    public void StopVoice() => AudioController.Instance?.StopVoice(curAudioSourceIndex);
}
