namespace Kelto.BattleScene;

/// <summary>Whether and how an attack is answered.</summary>
public sealed class CounterAttackInfo
{
    public required Character character;

    /// <summary>Who answers: somebody on the attacker's way, or the first target.</summary>
    public Character? enemy;

    /// <summary>Who stood in the way, also where she let the attacker pass.</summary>
    public Character? interceptEnemy;

    /// <summary>In percent.</summary>
    public float chance;
    public bool isTrigger;
    public float characterRng, enemyRng;

    /// <summary>What the server says of the answer, as the next three.</summary>
    public DamageTemp? damageTemp;

    /// <summary>Where the attacker falls back to.</summary>
    public Vector3? endFall;
    public CounterAttackAliveInfo enemyAliveInfo, characterAliveInfo;
    public CounterAttackType counterAttackType;
    public CounterAttackRouteType routeType;

    /// <summary>Where on the way the attacker is stopped: on which line, at which point.</summary>
    public int routeKey, routeValue;

    /// <summary>Who strikes first.</summary>
    public CounterAttackHitFirst attackInfo;

    /// <summary>The target strikes back.</summary>
    public bool IsCounter => isTrigger && counterAttackType == CounterAttackType.CounterAttack;

    /// <summary>Takes over what the server has decided.</summary>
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
