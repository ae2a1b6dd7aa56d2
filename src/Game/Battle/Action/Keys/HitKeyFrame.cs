namespace Kelto;

/// <summary>The time at which a hit lands or a projectile is thrown.</summary>
public sealed class HitKeyFrame : EffectKey
{
    /// <summary>True if the target plays a hurt animation.</summary>
    [Authored] public bool playHurtAnimation = true;

    /// <summary>True if the hit lands only when the <see cref="Bullet"/> arrives.</summary>
    [Authored] public bool isThrow;

    public Bullet? bullet;
}
