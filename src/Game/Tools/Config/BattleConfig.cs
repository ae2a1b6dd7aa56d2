namespace Kelto;

/// <summary>Settings for damage numbers.</summary>
public sealed class BattleConfig
{
    public SceneObject? DamageText;
    public Vector2 DamageTextOffset;

    /// <summary>Time for which a damage number is visible, in seconds.</summary>
    public float DamageTextDuration;

    /// <summary>Minimum time between two damage numbers at the same position, in seconds.</summary>
    public float DamageTextDelay;

    /// <summary>Maximum scale of normal damage numbers.</summary>
    public float DamageTextMaxScale;

    /// <summary>Maximum scale of the damage numbers of critical hits.</summary>
    public float DamageTextMaxScaleCritical;
}
