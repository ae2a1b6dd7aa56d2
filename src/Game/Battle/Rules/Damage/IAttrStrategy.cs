namespace Kelto.BattleScene;

/// <summary>The formulas of a battle, by which attributes become hits, damage and answers.</summary>
public abstract class IAttrStrategy
{
    public abstract bool CheckHit(float attackerAgi, float undererDex);

    public abstract bool CheckCri(float cri);

    public abstract float GetCriDmgValue(float damage, float percent);

    /// <summary>What is left of a defence by how the two are turned; the last three are the shares that it loses.</summary>
    public abstract float GetFacedUndererDef(float undererDef, Vector3 attackerForward, Vector3 undererForward, float front, float side, float back);

    /// <summary>What is left of an attack by its balance.</summary>
    public abstract float GetAtkBlc(float atk, float blc);

    /// <summary>What several deal out together.</summary>
    public abstract int GetGroupDamage(List<Character> characters, float percent);

    /// <summary>In percent.</summary>
    public abstract int CalculateCounterAttackChance(float attackerRng, float counterAttackerRng);

    /// <inheritdoc cref="CalculateCounterAttackChance"/>
    public abstract int CalculateInterceptChance(float attackerRng, float counterAttackerRng);
}
