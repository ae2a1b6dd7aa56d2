namespace Kelto;

public sealed partial class AudioController
{
    const string VoiceEndRoutines = "_OnPlayVoice";

    /// <summary>False to play no voices. The actions for the end of a voice then run immediately.</summary>
    public static bool m_allowVoice = true;

    readonly List<AudioSource> voiceInstances = [];
    readonly HashSet<AudioSource> voiceInstances_CannotBeBreak = [];

    static AudioController() => Loop.Restarted += static () => m_allowVoice = true;

    /// <summary>Applies the player's volume setting to all voices.</summary>
    public void AdjustVoiceVolume() => Audio.SetVolume(AudioGroup.Voices, Options.isVoiceLevelChange ? Options.voiceLevel : 0);

    /// <summary>Plays a voice.</summary>
    /// <param name="completedAction">Runs at the end of the clip. It does not run after <see cref="StopAllVoice"/>.</param>
    /// <param name="bStopOthers">True to stop the other voices first.</param>
    /// <param name="bCanbebreak">True if less important voices may interrupt this one.</param>
    public void PlayVoice(AudioClip? clip, Action? completedAction, bool bStopOthers, bool bCanbebreak)
        => PlayVoice(clip, out _, completedAction, bStopOthers, bCanbebreak);

    /// <summary>Plays a voice.</summary>
    /// <param name="audioIndex">Receives the index for <see cref="StopVoice"/>; -1 if nothing is played.</param>
    /// <param name="completedAction">Runs at the end of the clip. It does not run after <see cref="StopAllVoice"/>.</param>
    /// <param name="bStopOthers">True to stop the other voices first.</param>
    /// <param name="bCanbebreak">True if less important voices may interrupt this one.</param>
    /// <param name="lowersMusic">True to make the music quieter during the voice.</param>
    public void PlayVoice(AudioClip? clip, out int audioIndex, Action? completedAction, bool bStopOthers, bool bCanbebreak, bool lowersMusic = true)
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
        source.VoicesLowerMusic = lowersMusic;
        source.PlayOnce(clip);
        Routines.Start(RunAfter(clip.Length, completedAction), VoiceEndRoutines);
    }

    public void StopVoice(int index) => voiceInstances.ElementAtOrDefault(index)?.Stop();

    public void StopAllVoice()
    {
        Routines.StopAll(VoiceEndRoutines);
        foreach (var source in voiceInstances) source.Stop();
    }

    /// <summary>Returns true while a voice is playing that less important ones must not interrupt.</summary>
    public bool IsAnyCannotBeBreakVoice() => voiceInstances_CannotBeBreak.Any(static source => source.IsPlaying);
}
