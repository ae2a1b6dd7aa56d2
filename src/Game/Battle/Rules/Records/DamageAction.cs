namespace Kelto.BattleScene;

/// <summary>Record of one hit on a unit.</summary>
public sealed class DamageAction
{
    public int undererBattleID;
    public Character? underer;
    public bool isMiss, isCri;

    /// <summary>True if the skill only supports an ally and causes no damage.</summary>
    public bool isFriendBuff;
    public FiveElementConflict conflict;
    public int damage, hp_Remaining;

    /// <summary>Amount of morale that the attacker gains and the target loses.</summary>
    public int unyong;

    /// <summary>Status effects that acted together with this hit.</summary>
    public List<UtilityActing> demageUtilities { get; } = [];

    public void CopyByDamageTemp(DamageTemp damageTemp)
    {
        (undererBattleID, underer) = (damageTemp.undererBattleID, damageTemp.underer);
        (unyong, isCri, isMiss, conflict, isFriendBuff) = (damageTemp.unyong, damageTemp.isCri, damageTemp.isMiss, damageTemp.conflict, damageTemp.isFriendBuff);
        damage = (int)MathF.Round(damageTemp.damage);
    }
}
