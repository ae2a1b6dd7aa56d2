namespace Kelto;

/// <summary>Settings for the knockback of a target by a heavy weapon.</summary>
public sealed class KnockUpToRepel
{
    public float knockUpDelay, knockUpTime = 1, knockUpHigh = 1;
    public float repelDelay, repelVelocity = 1;

    /// <summary>
    /// Distance of the knockback, in world units, always between <c>repelMinDistance</c> and <c>repelMaxDistance</c>. It grows with the length of the
    /// attacker's landing area (factor <c>repelMinMagnificate</c>) and with the free distance between the landing position and the target (factor
    /// <c>repelMaxMagnificate</c>). If both factors are 0, the distance is <c>repelFixedDistance</c>.
    /// </summary>
    public float repelMinMagnificate = 1, repelMaxMagnificate = 5, repelMinDistance = 1, repelMaxDistance = 5, repelFixedDistance;

    /// <summary>
    /// If a target is knocked against one of its allies, both take damage, and so do all other allies nearby. The first value is the maximum distance from the
    /// collision, in world units. The second is the factor by which the damage of the hit is multiplied.
    /// </summary>
    public float hitFriendDamageDistance = 2, hitFriendDamageMagnificate = 0.5f;

    /// <summary>
    /// IDs of the status effects that a target receives when it collides with an obstacle, an ally or an enemy. Only the server of matches between players uses
    /// them.
    /// </summary>
    public List<int> utilityHitBattleColliderID = [], utilityHitFriendID = [], utilityHitEnemyID = [];
}
