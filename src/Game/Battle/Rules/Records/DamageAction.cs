namespace Kelto.BattleScene;

/// <summary>One hit on somebody.</summary>
public sealed class DamageAction
{
    public int undererBattleID;
    public Character? underer;
    public bool isMiss, isCri;

    /// <summary>A skill that does somebody good.</summary>
    public bool isFriendBuff;
    public FiveElementConflict conflict;
    public int damage, hp_Remaining;

    /// <summary>How much heart the hit gives and takes.</summary>
    public int unyong;

    /// <summary>The effects that acted with it.</summary>
    public List<UtilityActing> demageUtilities { get; } = [];

    public void CopyByDamageTemp(DamageTemp damageTemp)
    {
        (undererBattleID, underer) = (damageTemp.undererBattleID, damageTemp.underer);
        (unyong, isCri, isMiss, conflict, isFriendBuff) = (damageTemp.unyong, damageTemp.isCri, damageTemp.isMiss, damageTemp.conflict, damageTemp.isFriendBuff);
        damage = (int)MathF.Round(damageTemp.damage);
    }
}
