namespace Kelto;

/// <summary>Animation event for a hit.</summary>
public sealed class HitKey : AnimatorStateKey
{
    [Authored] public bool playHurtAnimation = true;
}
