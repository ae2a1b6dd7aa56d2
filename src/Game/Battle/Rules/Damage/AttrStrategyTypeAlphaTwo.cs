/*
 * Turns unit attributes into hit and critical decisions, defense, attack and reaction chances,
 * which StrategySystem combines. Hit, critical and group damage draw from the shared dice, so
 * changing the order of draws changes later results for the same seed. The other formulas use no
 * randomness.
 */
namespace Kelto.BattleScene;

public sealed class AttrStrategyTypeAlphaTwo(Dice dice) : IAttrStrategy
{
    const float ChanceDivisor = 2.5f;

    /// <summary>Decides by chance whether an attack hits. A target without dexterity is always hit.</summary>
    public override bool CheckHit(float attackerAgi, float undererDex) => undererDex <= 0 || dice.Between(0f, 1f) <= attackerAgi / undererDex;

    /// <summary>
    /// Cri counts in thousandths: 250 succeeds on about 25 % of rolls.
    /// </summary>
    public override bool CheckCri(float cri) => dice.Between(0f, 1000f) <= Math.Clamp(cri, 0, 1000);

    public override float GetCriDmgValue(float damage, float percent) => damage * percent;

    public override float GetFacedUndererDef(float undererDef, Vector3 attackerForward, Vector3 undererForward, float front, float side, float back)
        => undererDef * (1 - Angles.AngleBetween(attackerForward, undererForward) switch { <= 45 => front, <= 135 => side, _ => back });

    /// <summary>
    /// Attack 200 with balance 50 gives 150 * 200 * 0.005 = 150.
    /// </summary>
    public override float GetAtkBlc(float atk, float blc) => (blc + 100) * atk * 0.005f;

    public override int GetGroupDamage(List<Character> characters, float percent)
    {
        // Prevents an integer division by zero below.
        if (characters.Count == 0) return 0;
        // Higher balance narrows the spread; at 100, the roll changes nothing.
        var sum = characters.Sum(unit => (int)MathF.Round(dice.Vary(GetAtkBlc(unit.Attr.Atk, unit.Attr.Blc), unit.Attr.Blc * 0.01f)));
        return (int)MathF.Round(sum / characters.Count * percent);
    }

    public override int CalculateCounterAttackChance(float attackerRng, float counterAttackerRng) => CalculateChance(attackerRng, counterAttackerRng, 100);

    public override int CalculateInterceptChance(float attackerRng, float counterAttackerRng) => CalculateChance(attackerRng, counterAttackerRng, 50);

    /// <summary>
    /// The zero check avoids 0 / 0. Equal ranges give 20 % for counter-attacks and 10 % for
    /// interceptions.
    /// </summary>
    static int CalculateChance(float attackerRng, float counterAttackerRng, float max)
        => attackerRng + counterAttackerRng == 0 ? 0 : (int)MathF.Round(counterAttackerRng / ((attackerRng + counterAttackerRng) * ChanceDivisor) * max);
}
