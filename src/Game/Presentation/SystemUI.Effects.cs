/*
 * Passes a screen flash on to the manager of screen effects.
 */
namespace Kelto;

public sealed partial class SystemUI
{
    [Authored] public ScreenEffectManager m_ScreenEffectManager = null!;

    public void FlashScreen(Color i_color) => m_ScreenEffectManager.FlashScreen(i_color);
}
