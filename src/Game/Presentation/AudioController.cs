namespace Kelto;

/// <summary>Plays the music, the sounds and the voices of the game.</summary>
[Unbuilt]
public sealed class AudioController : Singleton<AudioController>
{
    /// <summary>Plays the music that a new scene has announced.</summary>
    public void PlayBeginningBGM()
    {
    }

    /// <summary>Announces the music of a new scene. What is more important than what was announced takes its place.</summary>
    public void SetBeginningBGM(AudioClip? clip, AudioOrder order)
    {
    }

    public void PlayBGM(AudioClip? clip, bool forcePlay, float setTime)
    {
    }

    public void PlayVoice(AudioClip? clip, out int audioIndex, Action? completedAction, bool bStopOthers, bool bCanbebreak)
    {
        audioIndex = -1;
        completedAction?.Invoke();
    }

    public void StopVoice(int index)
    {
    }

    public bool IsAnyCannotBeBreakVoice() => false;

    public void PlayButtonClickSE()
    {
    }

    public void PlaySE(AudioClip seClip, Action? doneAction = null)
    {
    }

    public void PlayButtonConfirmClickSE()
    {
    }

    public void PlayButtonCancelClickSE()
    {
    }

    /// <summary>Also those that are about to begin, unless one is excepted.</summary>
    public void StopAllVoice()
    {
    }
}
