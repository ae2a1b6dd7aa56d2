/*
 * Carries the result of one hit until DamageAction copies it; the second constructor fills it from
 * a server message.
 */
namespace Kelto.BattleScene;

/// <summary>Random result of one hit, decided by the client or by the server.</summary>
public sealed class DamageTemp
{
    public int undererBattleID;
    public Character? underer;
    /// <summary>
    /// Keeps its fraction here; DamageAction rounds it to a whole number, so 12.6 becomes 13.
    /// </summary>
    public float damage;
    public int unyong;
    public bool isMiss, isCri;
    public FiveElementConflict conflict;
    public bool isFriendBuff;

    public DamageTemp()
    {
    }

    public DamageTemp(Fight fight, PVPDamageTemp pvpDamageTemp)
    {
        (undererBattleID, damage, unyong) = (pvpDamageTemp.undererBattleID, pvpDamageTemp.damage, pvpDamageTemp.unyong);
        (isMiss, isCri, conflict) = (pvpDamageTemp.isMiss, pvpDamageTemp.isCri, pvpDamageTemp.conflict);
        // The message names the target only by its battle ID, so the unit is looked up in this
        // fight.
        underer = fight.Characters.GetCharacterWithBattleID(undererBattleID);
    }
}
