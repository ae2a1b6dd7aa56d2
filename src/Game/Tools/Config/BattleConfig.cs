namespace Kelto;

/// <summary>How the numbers of damage are shown.</summary>
public sealed class BattleConfig
{
    public SceneObject? DamageText;
    public Vector2 DamageTextOffset;

    /// <summary>Seconds that a number or the sign of an effect stays, and seconds between numbers at one place.</summary>
    public float DamageTextDuration, DamageTextDelay;

    /// <summary>The size to which numbers swell.</summary>
    public float DamageTextMaxScale, DamageTextMaxScaleCritical;
}
