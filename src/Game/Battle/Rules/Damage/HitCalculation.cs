namespace Kelto.BattleScene;

/// <summary>Values for the calculation of one hit, including the changes by the status effects of both units.</summary>
sealed class HitCalculation(Character attacker, Character underer, ActiveSkillType skill, float power, float fixedDamage)
{
    static readonly Dictionary<UtilityCommand, Predicate<Character>> targetConditions = new()
    {
        [UtilityCommand.METAL_D] = static unit => unit.FiveElements == FiveElements.Metal,
        [UtilityCommand.WOOD_D] = static unit => unit.FiveElements == FiveElements.Wood,
        [UtilityCommand.WATER_D] = static unit => unit.FiveElements == FiveElements.Water,
        [UtilityCommand.FIRE_D] = static unit => unit.FiveElements == FiveElements.Fire,
        [UtilityCommand.EARTH_D] = static unit => unit.FiveElements == FiveElements.Earth,
        [UtilityCommand.MOD_D] = static unit => unit.EnemyLevelType == EnemyLevelType.Mob,
        [UtilityCommand.ELITE_D] = static unit => unit.EnemyLevelType == EnemyLevelType.Elite,
        [UtilityCommand.BOSS_D] = static unit => unit.EnemyLevelType == EnemyLevelType.Boss,
        [UtilityCommand.CREATURE_D] = static unit => unit.CharacterType == CharacterType.Creature,
        [UtilityCommand.SPIRIT_D] = static unit => unit.CharacterType == CharacterType.Spirit,
        [UtilityCommand.GHOST_D] = static unit => unit.CharacterType == CharacterType.Ghost,
        [UtilityCommand.LEGEND_D] = static unit => unit.CharacterType == CharacterType.Mythology,
        [UtilityCommand.MONSTER_D] = static unit => unit.CharacterType == CharacterType.Warcraft,
        [UtilityCommand.DEMON_D] = static unit => unit.CharacterType == CharacterType.Demogorgon,
        [UtilityCommand.TORTUREGIRL_D] = static unit => unit.CharacterType == CharacterType.Torture,
        [UtilityCommand.SNAKE_D] = static unit => unit.CharacterType == CharacterType.Snake,
        [UtilityCommand.SABREL_D] = static unit => unit.CharacterType is >= CharacterType.Blade and <= CharacterType.HiddenWeapon,
        [UtilityCommand.SMALLWEAPON_D] = static unit => unit.WeaponType == WeaponType.Small,
        [UtilityCommand.POLEWEAPON_D] = static unit => unit.WeaponType == WeaponType.Pole,
        [UtilityCommand.HEAVYWEAPON_D] = static unit => unit.WeaponType == WeaponType.Heavy,
        [UtilityCommand.SHORTWEAPON_D] = static unit => unit.WeaponType == WeaponType.Short,
        [UtilityCommand.THROWWEAPON_D] = static unit => unit.WeaponType == WeaponType.Throw,
        [UtilityCommand.BLEEDING_D] = static unit => unit.HasBuff(UtilityCommand.BLEEDING),
        [UtilityCommand.POISONING_D] = static unit => unit.HasBuff(UtilityCommand.POISONING),
        [UtilityCommand.BURNING_D] = static unit => unit.HasBuff(UtilityCommand.BURNING),
        [UtilityCommand.PETRIFIED_D] = static unit => unit.HasBuff(UtilityCommand.PETRIFIED),
        [UtilityCommand.PARALYSIS_D] = static unit => unit.HasBuff(UtilityCommand.PARALYSIS),
        [UtilityCommand.FREEZING_D] = static unit => unit.HasBuff(UtilityCommand.FREEZING),
        [UtilityCommand.CHARM_D] = static unit => unit.HasBuff(UtilityCommand.CHARM),
        [UtilityCommand.CONFUSION_D] = static unit => unit.HasBuff(UtilityCommand.CONFUSION),
        [UtilityCommand.FEAR_D] = static unit => unit.HasBuff(UtilityCommand.FEAR),
        [UtilityCommand.ANGER_D] = static unit => unit.HasBuff(UtilityCommand.ANGER),
    };

    /// <summary>Attack value of the attacker. The balance attribute (<c>Blc</c>) reduces it later.</summary>
    public float Atk = attacker.Attr.Atk;
    public readonly float Blc = attacker.Attr.Blc;
    public float Power = power, FixedDamage = fixedDamage;

    /// <summary>Factor by which status effects multiply the damage.</summary>
    public float Factor = 1;
    public float CriFactor = StrategySystem.CriticalFactor;

    /// <summary>
    /// Parts of its defense that the target loses because of status effects, as fractions (0 to 1): if the attack comes from the front, from the side, or from
    /// behind.
    /// </summary>
    public float FrontDefenseLoss, SideDefenseLoss, BackDefenseLoss;

    /// <summary>Added to the damage factor if the element of one unit is stronger than that of the other.</summary>
    public float ElementBonus;

    /// <summary>True if a status effect makes the hit critical without a random decision.</summary>
    public bool IsCri;

    /// <summary>Adds fractions of the attacker's other attributes to its attack value, as defined by the skill.</summary>
    public void AddPowers(AttributeUtility?[] powers)
    {
        var attr = attacker.Attr;
        foreach (var added in powers)
            if (added is not null)
                Atk += added.percent * added.command switch
                {
                    UtilityCommand.NOWHP => attr.NowHp,
                    UtilityCommand.WEIGHT => attr.Weight,
                    UtilityCommand.MAXHP or UtilityCommand.DEF or UtilityCommand.AGI or UtilityCommand.DEX or UtilityCommand.CRI or UtilityCommand.BLC
                        => attr.GetOriginalAttributeValue(added.command),
                    _ => 0,
                };
    }

    /// <summary>Applies a change that a status effect of the attacker or target makes. Returns false if it doesn't affect this hit.</summary>
    public bool Apply(AttributeUtility change)
        => change.battleID == attacker.BattleID ? ApplyToAttacker(change) : change.battleID == underer.BattleID && ApplyToTarget(change);

    bool ApplyToAttacker(AttributeUtility change)
    {
        if (targetConditions.TryGetValue(change.command, out var isMeant))
        {
            if (!isMeant(underer)) return false;
            Factor *= change.percent;
            return true;
        }
        switch (change.command)
        {
            case UtilityCommand.ULT_DAMAGE when skill != ActiveSkillType.Ultimate: return false;
            case UtilityCommand.SKILL_DAMAGE or UtilityCommand.ULT_DAMAGE:
                Power += change.percent;
                FixedDamage += change.fixedValue;
                return true;
            case UtilityCommand.ATK: Atk += change.percent * attacker.Attr.OriginalAtk; return true;
            case UtilityCommand.AGI or UtilityCommand.AGIP or UtilityCommand.CRI or UtilityCommand.BLC: return true;
            case UtilityCommand.CRIP_FORCE_ATTACKER: IsCri = true; return true;
            case UtilityCommand.STATUSCONVERT_DAMAGE:
                foreach (var (command, percent) in change.clone!.Pairs(0)) FixedDamage += percent * attacker.Attr.GetAttritube(command) / 100;
                return true;
            case UtilityCommand.STATUS_CONVERT: ApplyConversion(change.clone!); return true;
            case UtilityCommand.LOSTHP_CONVERT: RaiseCriticalFactor(change.clone!.Pairs(1), CountLostHealthSteps(change.clone, attacker)); return true;
            case UtilityCommand.HITNUMBER_CONVERT: RaiseCriticalFactor(change.clone!.Pairs(0), ((Utility_HitNumberConvert)change.clone).HitNumber); return true;
            default: return AddToValue(change.command, change.percent);
        }
    }

    bool ApplyToTarget(AttributeUtility change)
    {
        switch (change.command)
        {
            case UtilityCommand.CRIDAMAGE_UNDERER: CriFactor += change.percent; return true;
            case UtilityCommand.CRIP_FORCE_UNDERER: IsCri = true; return true;
            case UtilityCommand.DAMAGE_AMOUNT: Factor *= change.percent; return true;
            default:
                return change.command is UtilityCommand.DEF or UtilityCommand.DEX or UtilityCommand.DEXP
                    or UtilityCommand.STATUS_CONVERT or UtilityCommand.LOSTHP_CONVERT or UtilityCommand.HITNUMBER_CONVERT;
        }
    }

    /// <summary>
    /// Some effects become stronger with each step of health that a unit has lost. Returns the number of these steps. The first argument of the effect is the
    /// size of a step, in percent of the maximum health.
    /// </summary>
    internal static int CountLostHealthSteps(Utility effect, Character unit)
        => effect.Number(0) is > 0 and var step ? (int)((unit.GetMaxHp() - unit.GetHp()) * 100f / (unit.GetMaxHp() * step)) : 0;

    void ApplyConversion(Utility effect)
    {
        var (target, amount) = (effect.CommandAt(0), effect.Number(2) / 10_000);
        AddToValue(target, target == UtilityCommand.CRIDAMAGE_ATTACKER ? amount : amount * attacker.Attr.GetAttritube(effect.CommandAt(1)));
    }

    /// <summary>
    /// Raises the factor by which critical hits multiply the damage. Changes no other attribute from the list: those were already raised when the unit received
    /// the status effect.
    /// </summary>
    void RaiseCriticalFactor(IEnumerable<(UtilityCommand Command, float Percent)> pairs, int times)
        => CriFactor += times * pairs.Where(static pair => pair.Command == UtilityCommand.CRIDAMAGE_ATTACKER).Sum(static pair => pair.Percent) / 100;

    bool AddToValue(UtilityCommand command, float fraction)
    {
        switch (command)
        {
            case UtilityCommand.CRIDAMAGE_ATTACKER: CriFactor += fraction; return true;
            case UtilityCommand.FRONTATK: FrontDefenseLoss += fraction; return true;
            case UtilityCommand.SIDEATK: SideDefenseLoss += fraction; return true;
            case UtilityCommand.BACKATK: BackDefenseLoss += fraction; return true;
            case UtilityCommand.ELEMENTDAMAGE: ElementBonus += fraction; return true;
            default: return false;
        }
    }
}
