namespace Kelto;

/// <summary>The moment in an animation at which the weapon hits the target.</summary>
public sealed class HitKey : AnimatorStateKey
{
    [Authored] public bool playHurtAnimation = true;
}
