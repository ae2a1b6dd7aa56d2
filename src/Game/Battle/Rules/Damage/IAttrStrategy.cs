namespace Kelto.BattleScene;

/// <summary>Formulas that calculate hits, damage and counter-attack chances from the units' attributes.</summary>
public abstract class IAttrStrategy
{
    public abstract bool CheckHit(float attackerAgi, float undererDex);

    public abstract bool CheckCri(float cri);

    public abstract float GetCriDmgValue(float damage, float percent);

    /// <summary>
    /// Returns the target's defense against an attack from this direction. The last three parameters are the fractions (0 to 1) of the defense that the target
    /// loses if the attack comes from the front, from the side or from behind.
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
