using Kelto.BattleScene;

namespace Kelto;

/// <summary>
/// Lets tutorials and developers set results that are otherwise random or selected by the computer. Most settings apply once. Those for counter-attacks and
/// interceptions stay until they are removed. With <c>resetOtherGM</c>, a method first removes all earlier settings.
/// </summary>
public sealed class GMBattleSystem(Fight fight) : IGameSystem
{
    public enum GMBattleDataType { Damage, Miss, Critical, Counter, Intercept, EnemyFallPos, EnemyCounterFallPos, Target, SBFallPos }

    readonly HashSet<GMBattleDataType> hasChangedList = [];
    readonly DamageAction damageData = new();
    readonly List<Character> targetList = [];
    bool bApplyOnce = true, isCounterAtk, isInterceptAtk;
    int counterDamage, interceptDamage;
    Vector3 fallPosition, counterFallPosition, sbFallPosition;

    public void Release()
    {
        bApplyOnce = true;
        hasChangedList.Clear();
        targetList.Clear();
    }

    public void EnableAlwaysApply(bool active) => bApplyOnce = !active;

    /// <summary>Sets the damage of the next hit.</summary>
    public void GMDamage(int iDamage, bool resetOtherGM)
    {
        Set(GMBattleDataType.Damage, resetOtherGM);
        damageData.damage = iDamage;
    }

    /// <summary>Decides whether the next attack misses.</summary>
    public void GMMiss(bool isMiss, bool resetOtherGM)
    {
        Set(GMBattleDataType.Miss, resetOtherGM);
        damageData.isMiss = isMiss;
    }

    /// <summary>Decides whether the next hit is critical.</summary>
    public void GMCritical(bool isCri, bool resetOtherGM)
    {
        Set(GMBattleDataType.Critical, resetOtherGM);
        damageData.isCri = isCri;
    }

    /// <summary>Sets the damage of the next hit, and decides whether it misses and whether it is critical.</summary>
    public void GMDamageRelated(int iDamage, bool isMiss, bool isCri, bool resetOtherGM)
    {
        GMDamage(iDamage, resetOtherGM);
        GMMiss(isMiss, false);
        GMCritical(isCri, false);
    }

    /// <summary>Decides whether targets counter-attack.</summary>
    /// <param name="iDamage">Damage of the counter-attack. A negative number keeps the calculated damage.</param>
    public void GMCounter(bool isCounter, int iDamage, bool resetOtherGM)
    {
        Set(GMBattleDataType.Counter, resetOtherGM);
        (isCounterAtk, counterDamage) = (isCounter, iDamage);
    }

    /// <summary>Decides whether units on the attacker's path intercept attacks.</summary>
    /// <param name="iDamage">Damage of the interception. A negative number keeps the calculated damage.</param>
    public void GMIntercept(bool isIntercept, int iDamage, bool resetOtherGM)
    {
        Set(GMBattleDataType.Intercept, resetOtherGM);
        (isInterceptAtk, interceptDamage) = (isIntercept, iDamage);
    }

    public void GMCounter_Revert() => hasChangedList.Remove(GMBattleDataType.Counter);

    public void GMIntercept_Revert() => hasChangedList.Remove(GMBattleDataType.Intercept);

    /// <summary>Makes the next computer-controlled unit attack the first living unit with this ID in the table of companions or enemies.</summary>
    public void GMTarget(int presetID, Faction targetFaction, bool resetOtherGM)
    {
        Set(GMBattleDataType.Target, resetOtherGM);
        targetList.Clear();
        var side = targetFaction == Faction.Sabrel ? fight.Characters.SabrelAliveList : fight.Characters.EnemyAliveList;
        if (side.Find(unit => unit.PresetID == presetID) is { } target) targetList.Add(target);
    }

    /// <summary>Sets the landing position of the next computer-controlled unit.</summary>
    public void GMEnemyFallPosition(Vector3 pos, bool resetOtherGM)
    {
        Set(GMBattleDataType.EnemyFallPos, resetOtherGM);
        fallPosition = pos;
    }

    /// <summary>Sets where an attacker lands after the next counter-attack or interception against it.</summary>
    public void GMEnemyCounterFallPosition(Vector3 pos, bool resetOtherGM)
    {
        Set(GMBattleDataType.EnemyCounterFallPos, resetOtherGM);
        counterFallPosition = pos;
    }

    /// <summary>
    /// Sets a landing position for the player's units. Only <see cref="CheckGMSBFall"/> returns it. Battles ignore it, because the player selects the position.
    /// </summary>
    public void GMSBFallPosition(Vector3 pos, bool resetOtherGM)
    {
        Set(GMBattleDataType.SBFallPos, resetOtherGM);
        sbFallPosition = pos;
    }

    /// <summary>Switches counter-attacks and interceptions on or off for the whole battle.</summary>
    public void GMGlobalCounter(bool isCounter) => fight.isCounterAttackDetect = isCounter;

    public void GMTutorialCounterAttack(bool i_TutorialCounterAttack) => fight.m_tutorialCounterAttack = i_TutorialCounterAttack;

    /// <summary>
    /// Damage that a tutorial or a developer has set for the next hit; null if none is set. The setting remains after this property was read.
    /// </summary>
    public int? PreparedDamage => hasChangedList.Contains(GMBattleDataType.Damage) ? damageData.damage : null;

    public void CheckGMDamage(DamageAction oriData)
    {
        if (Use(GMBattleDataType.Damage)) oriData.damage = damageData.damage;
    }

    public void CheckGMCounterDamage(DamageAction oriData)
    {
        if (hasChangedList.Contains(GMBattleDataType.Counter) && counterDamage >= 0) oriData.damage = counterDamage;
    }

    public void CheckGMInterceptDamage(DamageAction oriData)
    {
        if (hasChangedList.Contains(GMBattleDataType.Intercept) && interceptDamage >= 0) oriData.damage = interceptDamage;
    }

    public bool CheckGMMiss(out bool gmMiss) => Check(GMBattleDataType.Miss, damageData.isMiss, out gmMiss);

    public bool CheckGMCritical(out bool gmCri) => Check(GMBattleDataType.Critical, damageData.isCri, out gmCri);

    public bool CheckGMCounter(out bool gmCounter) => Check(GMBattleDataType.Counter, isCounterAtk, out gmCounter);

    public bool CheckGMIntercept(out bool gmIntercept) => Check(GMBattleDataType.Intercept, isInterceptAtk, out gmIntercept);

    public void CheckGMTarget(List<Character> oriData)
    {
        if (!Use(GMBattleDataType.Target)) return;
        oriData.Clear();
        oriData.AddRange(targetList);
    }

    public bool CheckGMEnemyFall(out Vector3 gmPos) => Check(GMBattleDataType.EnemyFallPos, fallPosition, out gmPos);

    public bool CheckGMEnemyCounterFall(out Vector3 gmPos) => Check(GMBattleDataType.EnemyCounterFallPos, counterFallPosition, out gmPos);

    public bool CheckGMSBFall(out Vector3 gmPos) => Check(GMBattleDataType.SBFallPos, sbFallPosition, out gmPos);

    void Set(GMBattleDataType type, bool resetOtherGM)
    {
        if (resetOtherGM) hasChangedList.Clear();
        hasChangedList.Add(type);
    }

    bool Check<T>(GMBattleDataType type, T set, out T? value)
    {
        var isSet = Use(type);
        value = isSet ? set : default;
        return isSet;
    }

    bool Use(GMBattleDataType type)
        => bApplyOnce && type is not (GMBattleDataType.Counter or GMBattleDataType.Intercept) ? hasChangedList.Remove(type) : hasChangedList.Contains(type);
}
