namespace Kelto.BattleScene;

/// <summary>Formulas that calculate hits, damage and counter-attack chances from the units' attributes.</summary>
public abstract class IAttrStrategy
{
    public abstract bool CheckHit(float attackerAgi, float undererDex);

    public abstract bool CheckCri(float cri);

    public abstract float GetCriDmgValue(float damage, float percent);

    /// <summary>
    /// Returns the target's defense, reduced by the direction of the attack. The last three parameters are the fractions that it loses in front, at the side
    /// and behind.
    /// </summary>
    public abstract float GetFacedUndererDef(float undererDef, Vector3 attackerForward, Vector3 undererForward, float front, float side, float back);

    /// <summary>Returns the attack value, reduced according to the unit's balance attribute (<c>Blc</c>). At 100, nothing is lost; at 0, half of it.</summary>
    public abstract float GetAtkBlc(float atk, float blc);

    /// <summary>Returns the damage of a joint attack by several units.</summary>
    /// <param name="percent">Factor by which the average damage of the units is multiplied.</param>
    public abstract int GetGroupDamage(List<Character> characters, float percent);

    /// <summary>Returns the chance of a counter-attack, in percent. It depends on the range attribute (<c>Rng</c>) of both units.</summary>
    public abstract int CalculateCounterAttackChance(float attackerRng, float counterAttackerRng);

    /// <summary>Returns the chance of an interception, in percent. It depends on the range attribute (<c>Rng</c>) of both units.</summary>
    public abstract int CalculateInterceptChance(float attackerRng, float counterAttackerRng);
}
