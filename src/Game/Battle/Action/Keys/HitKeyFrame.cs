namespace Kelto;

/// <summary>A moment in a strike animation at which the weapon hits, or at which the unit throws a projectile.</summary>
public sealed class HitKeyFrame : EffectKey
{
    /// <summary>True if the target plays a hurt animation.</summary>
    [Authored] public bool playHurtAnimation = true;

    /// <summary>True if the unit throws a projectile at this moment. The hit follows when the projectile arrives.</summary>
    [Authored] public bool isThrow;

    public Bullet? bullet;
}
