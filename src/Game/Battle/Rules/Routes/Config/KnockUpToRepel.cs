namespace Kelto;

/// <summary>Settings for the knockback of a target by a heavy weapon.</summary>
public sealed class KnockUpToRepel
{
    public float knockUpDelay, knockUpTime = 1, knockUpHigh = 1;
    public float repelDelay, repelVelocity = 1;

    /// <summary>
    /// Distance of the knockback, in world units. It grows with the length of the attacker's landing area (factor <c>repelMinMagnificate</c>) and with the free
    /// distance between the landing position and the target (factor <c>repelMaxMagnificate</c>), from <c>repelMinDistance</c> to <c>repelMaxDistance</c>. If
    /// both factors are 0, the distance is always <c>repelFixedDistance</c>.
    /// </summary>
    public float repelMinMagnificate = 1, repelMaxMagnificate = 5, repelMinDistance = 1, repelMaxDistance = 5, repelFixedDistance;

    /// <summary>
    /// Damage to other units if the target collides with an ally: maximum distance of these units in world units, and fraction of the original damage.
    /// </summary>
    public float hitFriendDamageDistance = 2, hitFriendDamageMagnificate = 0.5f;

    /// <summary>Only used by match servers: effects of a collision with an obstacle, an ally or an enemy.</summary>
    public List<int> utilityHitBattleColliderID = [], utilityHitFriendID = [], utilityHitEnemyID = [];
}
