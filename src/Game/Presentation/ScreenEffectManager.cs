using System.Collections;

namespace Kelto;

/// <summary>Effects over the whole screen.</summary>
public sealed class ScreenEffectManager : Component, ISystemPanel
{
    [Authored] public Image flashImage = null!;
    [Authored] public Animation flashAnimation = null!;

    Routine? flash;

    public void Initialize() => flashImage.Object.ActiveSelf = false;

    /// <summary>Lights the screen up for a moment. A new flash takes the place of the one before.</summary>
    public void FlashScreen(Color color)
    {
        flash?.Stop();
        flash = Routines.Start(Flash());

        IEnumerator Flash()
        {
            flashImage.Color = color;
            flashImage.Object.ActiveSelf = true;
            flashAnimation.Play();
            yield return Wait.Seconds(flashAnimation.Clips[0].Length);
            flashImage.OrNull()?.Object.ActiveSelf = false;
        }
    }
}
