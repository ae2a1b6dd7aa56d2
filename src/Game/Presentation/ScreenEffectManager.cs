namespace Kelto;

/// <summary>Effects over the whole screen.</summary>
[Unbuilt]
public sealed class ScreenEffectManager : Component
{
    public void Initialize()
    {
    }

    public void FlashScreen(Color color)
    {
    }
}
