namespace Kelto;

/// <summary>Settings for the knockback of a target by a heavy weapon.</summary>
public sealed class KnockUpToRepel
{
    public float knockUpDelay, knockUpTime = 1, knockUpHigh = 1;
    public float repelDelay, repelVelocity = 1;

    /// <summary>
    /// The knockback distance depends on the length of the attacker's landing area (first factor) and on the distance to the target (second factor). If both
    /// factors are 0, <c>repelFixedDistance</c> is used.
    /// </summary>
    public float repelMinMagnificate = 1, repelMaxMagnificate = 5, repelMinDistance = 1, repelMaxDistance = 5, repelFixedDistance;

    /// <summary>Damage to other units if the target collides with an ally: maximum distance of these units, and fraction of the original damage.</summary>
    public float hitFriendDamageDistance = 2, hitFriendDamageMagnificate = 0.5f;

    /// <summary>Only used by match servers: effects of a collision with an obstacle, an ally or an enemy.</summary>
    public List<int> utilityHitBattleColliderID = [], utilityHitFriendID = [], utilityHitEnemyID = [];
}
