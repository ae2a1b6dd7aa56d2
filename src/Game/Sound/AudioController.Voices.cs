namespace Kelto;

public sealed partial class AudioController
{
    const string VoiceEnds = "_OnPlayVoice";

    /// <summary>Whether anybody may speak. Otherwise it is as if all had been said at once.</summary>
    public static bool m_allowVoice = true;

    readonly List<AudioSource> voiceInstances = [];
    readonly HashSet<AudioSource> voiceInstances_CannotBeBreak = [];

    static AudioController() => Loop.Restarted += static () => m_allowVoice = true;

    /// <summary>Takes over the player's level, for whoever speaks by a source of its own, too.</summary>
    public void AdjustVoiceVolume() => Audio.SetVolume(AudioGroup.Voices, Options.isVoiceLevelChange ? Options.voiceLevel : 0);

    /// <inheritdoc cref="PlayVoice(AudioClip?, out int, Action?, bool, bool)"/>
    public void PlayVoice(AudioClip? clip, Action? completedAction, bool bStopOthers, bool bCanbebreak)
        => PlayVoice(clip, out _, completedAction, bStopOthers, bCanbebreak);

    /// <param name="audioIndex">Stops it in <see cref="StopVoice"/>; -1 where there is nothing to say.</param>
    /// <param name="completedAction">Runs when all is said, but not when all voices were stopped before.</param>
    /// <param name="bCanbebreak">Whether what is less important may be said meanwhile.</param>
    public void PlayVoice(AudioClip? clip, out int audioIndex, Action? completedAction, bool bStopOthers, bool bCanbebreak)
    {
        audioIndex = -1;
        if (clip is null || !m_allowVoice)
        {
            completedAction?.Invoke();
            return;
        }
        if (bStopOthers) StopAllVoice();
        audioIndex = voiceInstances.FindIndex(static source => !source.IsPlaying);
        if (audioIndex < 0)
        {
            audioIndex = voiceInstances.Count;
            voiceInstances.Add(CreateGameObjectWithAudioSource("VoiceAudioSource", AudioGroup.Voices));
        }
        var source = voiceInstances[audioIndex];
        if (bCanbebreak) voiceInstances_CannotBeBreak.Remove(source);
        else voiceInstances_CannotBeBreak.Add(source);

        AdjustVoiceVolume();
        source.PlayOnce(clip);
        Routines.Start(After(clip.Length, completedAction), VoiceEnds);
    }

    public void StopVoice(int index) => voiceInstances.ElementAtOrDefault(index)?.Stop();

    public void StopAllVoice()
    {
        Routines.StopAll(VoiceEnds);
        foreach (var source in voiceInstances) source.Stop();
    }

    /// <summary>Whether something is being said that nothing less important may disturb.</summary>
    public bool IsAnyCannotBeBreakVoice() => voiceInstances_CannotBeBreak.Any(static source => source.IsPlaying);
}
