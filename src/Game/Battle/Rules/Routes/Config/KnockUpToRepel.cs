namespace Kelto;

/// <summary>How a heavy weapon throws its target up and back.</summary>
public sealed class KnockUpToRepel
{
    public float knockUpDelay, knockUpTime = 1, knockUpHigh = 1;
    public float repelDelay, repelVelocity = 1;

    /// <summary>What the attacker's way and the distance to the target count for. With both at 0 the fixed distance holds.</summary>
    public float repelMinMagnificate = 1, repelMaxMagnificate = 5, repelMinDistance = 1, repelMaxDistance = 5, repelFixedDistance;

    /// <summary>How near others of the target's side are hit too, and with which share of the damage.</summary>
    public float hitFriendDamageDistance = 2, hitFriendDamageMagnificate = 0.5f;

    /// <summary>For servers of duels alone: the effects of being thrown against an obstacle, a friend and an enemy.</summary>
    public List<int> utilityHitBattleColliderID = [], utilityHitFriendID = [], utilityHitEnemyID = [];
}
