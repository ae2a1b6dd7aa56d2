namespace Kelto;

/// <summary>The moment at which a blow is felt, or something is thrown that will be.</summary>
public sealed class HitKeyFrame : EffectKey
{
    /// <summary>Whoever is hit shows it in her movement.</summary>
    [Authored] public bool playHurtAnimation = true;

    /// <summary>It is felt only when the <see cref="Bullet"/> has arrived.</summary>
    [Authored] public bool isThrow;

    public Bullet? bullet;
}
