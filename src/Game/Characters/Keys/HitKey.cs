namespace Kelto;

/// <summary>A blow that is felt.</summary>
public sealed class HitKey : AnimatorStateKey
{
    [Authored] public bool playHurtAnimation = true;
}
