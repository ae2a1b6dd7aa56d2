using System.Collections;

namespace Kelto;

/// <summary>Effects that cover the whole screen, such as a flash.</summary>
public sealed class ScreenEffectManager : Component, ISystemPanel
{
    [Authored] public Image flashImage = null!;
    [Authored] public Animation flashAnimation = null!;

    Routine? flash;

    public void Initialize() => flashImage.Object.ActiveSelf = false;

    /// <summary>Flashes the screen briefly in this color. A new flash replaces the current one.</summary>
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
