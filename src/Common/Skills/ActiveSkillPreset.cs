namespace Kelto;

/// <summary>
/// Table of normal attacks, weapon skills and ultimates. Eight groups of columns describe effects: for which units, with which chance, and which effects.
/// Groups with <c>_1_</c> act before the hits, those with <c>_2_</c> after them.
/// </summary>
[LoadedAt(LoadTime.Login)]
public class ActiveSkillPreset : SkillPreset<ActiveSkillPreset>
{
    public string type = "";

    /// <summary>Chance that an attack becomes this weapon skill, in percent; 0 for all other skills.</summary>
    public int weaponSkillChance;
    public string ultimateTargetFaction = "", ultimateAnim = "", range = "", rangeArgs = "", attackTarget = "", exAtkPower = "";

    /// <summary>Damage in percent of the unit's attack.</summary>
    public float damagePower;
    public float fixedDamage;

    public string utilityTarget_1_1 = "", utilityTarget_1_2 = "", utilityTarget_1_3 = "", utilityTarget_1_4 = "";
    public string utilityChance_1_1 = "", utilityChance_1_2 = "", utilityChance_1_3 = "", utilityChance_1_4 = "";
    public int[] utilityIDs_1_1 = [], utilityIDs_1_2 = [], utilityIDs_1_3 = [], utilityIDs_1_4 = [];
    public string utilityTarget_2_1 = "", utilityTarget_2_2 = "", utilityTarget_2_3 = "", utilityTarget_2_4 = "";
    public string utilityChance_2_1 = "", utilityChance_2_2 = "", utilityChance_2_3 = "", utilityChance_2_4 = "";
    public int[] utilityIDs_2_1 = [], utilityIDs_2_2 = [], utilityIDs_2_3 = [], utilityIDs_2_4 = [];

    public override string Describe(string? argsColorCode = null)
        => (weaponSkillChance > 0 ? $"攻擊時有 {weaponSkillChance}% 的機率使出。" : "") + base.Describe(argsColorCode);
}
