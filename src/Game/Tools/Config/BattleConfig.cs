namespace Kelto;

/// <summary>Settings for damage numbers.</summary>
public sealed class BattleConfig
{
    public SceneObject? DamageText;
    public Vector2 DamageTextOffset;

    /// <summary>Time for which a damage number is visible, in seconds.</summary>
    public float DamageTextDuration;

    /// <summary>Minimum time between two numbers at the same position, in seconds.</summary>
    public float DamageTextDelay;

    /// <summary>Maximum scale of normal and critical damage numbers.</summary>
    public float DamageTextMaxScale, DamageTextMaxScaleCritical;
}
