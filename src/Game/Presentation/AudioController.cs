namespace Kelto;

/// <summary>Plays the music, the sounds and the voices of the game.</summary>
[Unbuilt]
public sealed class AudioController : Singleton<AudioController>
{
    /// <summary>Plays the music that a new scene has announced.</summary>
    public void PlayBeginningBGM()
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
