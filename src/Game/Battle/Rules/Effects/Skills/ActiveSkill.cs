namespace Kelto.BattleScene;

/// <summary>A skill with which a unit attacks. It defines the range, the damage, and the effects before and after the hits.</summary>
public sealed class ActiveSkill
{
    static readonly UtilityCommand[] powerAttributes =
    [
        UtilityCommand.MAXHP, UtilityCommand.NOWHP, UtilityCommand.DEF, UtilityCommand.WEIGHT,
        UtilityCommand.AGI, UtilityCommand.DEX, UtilityCommand.CRI, UtilityCommand.BLC,
    ];

    readonly UtilitiesGroup[] beforeAction, afterAction;

    public ActiveSkill(ActiveSkillPreset row, Character owner)
    {
        (Preset, Owner) = (row, owner);
        Type = Parser.ToEnum(row.type, ActiveSkillType.Null);
        UltTargetFaction = Parser.ToEnum(row.ultimateTargetFaction, FactionLimitation.Enemy);
        Range = Parser.ToEnum(row.range, UtilityRange.Single);
        RangeData = Parser.ToFloats(row.rangeArgs, ';');
        AttackTarget = Parser.ToEnum(row.attackTarget, TargetType.Selected);
        ExAtkPowers = [.. row.exAtkPower.Split('\n').Select(line => ReadPower(line, owner)).OfType<AttributeUtility>()];
        beforeAction =
        [
            Group(row.utilityTarget_1_1, row.utilityChance_1_1, row.utilityIDs_1_1), Group(row.utilityTarget_1_2, row.utilityChance_1_2, row.utilityIDs_1_2),
            Group(row.utilityTarget_1_3, row.utilityChance_1_3, row.utilityIDs_1_3), Group(row.utilityTarget_1_4, row.utilityChance_1_4, row.utilityIDs_1_4),
        ];
        afterAction =
        [
            Group(row.utilityTarget_2_1, row.utilityChance_2_1, row.utilityIDs_2_1), Group(row.utilityTarget_2_2, row.utilityChance_2_2, row.utilityIDs_2_2),
            Group(row.utilityTarget_2_3, row.utilityChance_2_3, row.utilityIDs_2_3), Group(row.utilityTarget_2_4, row.utilityChance_2_4, row.utilityIDs_2_4),
        ];

        UtilitiesGroup Group(string target, string chance, int[] ids) => UtilityFactory.CreateUtilitiesGroup(owner.BattleID, chance, target, ids);
    }

    public ActiveSkillPreset Preset { get; }

    public int ID => Preset.ID;

    public string Name => Preset.name;

    public Character Owner { get; }

    public ActiveSkillType Type { get; }

    /// <summary>The side whose units the ultimate can target.</summary>
    public FactionLimitation UltTargetFaction { get; }

    /// <summary>Chance that the unit uses this weapon skill instead of its normal attack, in percent. Status effects can change it later.</summary>
    public int WeaponSkillChance => Preset.weaponSkillChance;

    public UtilityRange Range { get; }

    public float[] RangeData { get; }

    public TargetType AttackTarget { get; }

    /// <summary>Animation of the ultimate. If it is null, a picture is shown instead.</summary>
    public Timeline? UltimateSkillAnim { get; set; }

    public float DamagePower => Preset.damagePower / 100f;

    public float FixedDamage => Preset.fixedDamage;

    /// <summary>Attributes such as the defense, of which a fraction is added to the attack value.</summary>
    public AttributeUtility[] ExAtkPowers { get; }

    /// <summary>
    /// Effects that the skill casts on its owner before the hits, and that act on these hits. Effects with a chance below 100 % are not included.
    /// </summary>
    public IEnumerable<Utility> OwnEffectsOnHits => beforeAction.Where(static group => group is { target: TargetType.Self, chance: >= 100 })
        .SelectMany(static group => group.utilities).Where(static effect => effect.ActiveTiming is UtilityActiveTiming.Null or UtilityActiveTiming.AnyAttackBefore
            or UtilityActiveTiming.NormalAttackBefore or UtilityActiveTiming.WeaponSkillBefore or UtilityActiveTiming.UltimateBefore);

    public void ActiveBefore(Character self) => Array.ForEach(beforeAction, group => group.ActiveUtilities(self));

    public void ActiveAfter(Character self) => Array.ForEach(afterAction, group => group.ActiveUtilities(self));

    public void ActiveCounterBefore(Character self, Character target)
        => Array.ForEach(beforeAction, group => group.ActiveUtilitiesToOne(self, target));

    public void ActiveCounterAfter(Character self, Character target) => Array.ForEach(afterAction, group => group.ActiveUtilitiesToOne(self, target));

    /// <summary>
    /// Reads a line of a skill's table row, such as "DEF: 20", which adds 20 % of the defense to the attack value. Returns null if the line is invalid.
    /// </summary>
    static AttributeUtility? ReadPower(string line, Character owner)
        => line.Split(':') is [var name, var percent] && Parser.ToEnum(name.Trim(), UtilityCommand.Null) is var command && powerAttributes.Contains(command)
            ? new AttributeUtility(null, owner.BattleID, command, Parser.ToFloat(percent.Trim()) / 100) : null;
}
