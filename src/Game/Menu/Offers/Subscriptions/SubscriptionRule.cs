namespace Kelto.MainScene;

/// <summary>The rules of one monthly card.</summary>
public sealed class SubscriptionRule : Component
{
    [Authored] public Text title = null!, rules = null!;
    [Authored] public Image picture = null!;
}
