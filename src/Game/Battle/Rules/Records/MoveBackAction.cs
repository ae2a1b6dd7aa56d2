namespace Kelto.BattleScene;

/// <summary>How the blow of a heavy weapon throws its target back, and who is hurt by that.</summary>
public sealed class MoveBackAction
{
    /// <summary>What she is thrown against.</summary>
    public enum MoveBackHitType { none, hitSameFaction, hitNotSameFaction, hitBattleCollider }

    public MoveBackHitType moveBackHitType;
    public Vector3 attackerPos;

    /// <summary>Where she comes to rest.</summary>
    public Vector3 undererPos;

    public List<DamageAction> damageActions { get; } = [];
}
