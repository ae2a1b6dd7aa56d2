namespace Kelto.BattleScene;

/// <summary>Describes whether an attack is stopped, and how: by an interception on the attacker's path, or by a counter-attack of the target.</summary>
public sealed class CounterAttackInfo
{
    public required Character character;

    /// <summary>
    /// The unit that may stop the attacker: either a unit on the attacker's path that intercepts it, or the first target, which counter-attacks. Null if there
    /// is none. <see cref="isTrigger"/> says whether the unit really does it.
    /// </summary>
    public Character? enemy;

    /// <summary>The unit on the attacker's path that could intercept; null if there is none. It is also set if the interception failed.</summary>
    public Character? interceptEnemy;

    /// <summary>Chance of the interception or counter-attack, in percent.</summary>
    public float chance;
    public bool isTrigger;
    public float characterRng, enemyRng;

    /// <summary>Damage of the counter-attack as the server has decided it; null if the client decides.</summary>
    public DamageTemp? damageTemp;

    /// <summary>Landing position of the attacker after the counter-attack, as the server has decided it; null if the client decides.</summary>
    public Vector3? endFall;
    public CounterAttackAliveInfo enemyAliveInfo, characterAliveInfo;
    public CounterAttackType counterAttackType;
    public CounterAttackRouteType routeType;

    /// <summary>
    /// Point of the attacker's path at which the attacker is intercepted. A path consists of lines, and a line consists of points: these are the index of the
    /// line and the index of the point on it.
    /// </summary>
    public int routeKey, routeValue;

    /// <summary>Says whether the attacker or the target strikes first, or both at once.</summary>
    public CounterAttackHitFirst attackInfo;

    /// <summary>True if the target counter-attacks. False for an interception, and if the attacker is not stopped at all.</summary>
    public bool IsCounter => isTrigger && counterAttackType == CounterAttackType.CounterAttack;

    /// <summary>Replaces the client's decision by the server's decision. Does nothing if the server has sent none.</summary>
    public void SetPVPInfo(PVPCounterAttackInfoMessage? message)
    {
        if (message is null) return;
        var fight = character.Fight;
        enemy = fight.Characters.GetCharacterWithBattleID(message.enemyBattleID);
        if (fight.Characters.GetCharacterWithBattleID(message.characterBattleID) is { } acting) character = acting;
        (isTrigger, counterAttackType, attackInfo) = (message.isTrigger, message.counterAttackType, message.attackInfo);
        (routeType, routeKey, routeValue) = (message.routeType, message.routeKey, message.routeValue);
        (enemyAliveInfo, characterAliveInfo, endFall) = (message.enemyAliveInfo, message.characterAliveInfo, message.endFall);
        damageTemp = message.damageTemp is { } damage ? new DamageTemp(fight, damage) : null;
    }
}
