namespace Kelto.BattleScene;

/// <summary>Knockback of a target by a heavy weapon, with the damage that a collision causes.</summary>
public sealed class MoveBackAction
{
    /// <summary>What the target collides with during the knockback.</summary>
    public enum MoveBackHitType { none, hitSameFaction, hitNotSameFaction, hitBattleCollider }

    public MoveBackHitType moveBackHitType;
    public Vector3 attackerPos;

    /// <summary>Position of the target after the knockback.</summary>
    public Vector3 undererPos;

    public List<DamageAction> damageActions { get; } = [];
}
