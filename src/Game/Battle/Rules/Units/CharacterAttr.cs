namespace Kelto.BattleScene;

/// <summary>
/// Current attributes of a unit in battle, including its equipment and status effects. The <c>Original…</c> properties contain the values without them. If a
/// status effect changes an attribute by a percentage, it is a percentage of the original value.
/// </summary>
public sealed class CharacterAttr
{
    readonly CharacterBaseAttr baseAttr;
    readonly Character character;

    public int NowHp, MaxHp;

    /// <summary>Morale of the unit, from 0 to 100.</summary>
    public int CurrentUnyong;

    /// <summary>How long the unit must still wait for its next turn. The number has no unit of time: the unit with the lowest value acts first.</summary>
    public int CurrentWeight;

    /// <summary>Change of the unit's waiting time by status effects. It is added to the waiting time before each of the unit's turns.</summary>
    public int WeightBias;

    /// <summary>Creates the attributes with their values at the start of a battle.</summary>
    /// <param name="owned">The companion in the player's account, whose equipment is included; null for other units.</param>
    public CharacterAttr(CharacterBaseAttr baseAttr, Character character, Sabrel? owned = null)
    {
        (this.baseAttr, this.character) = (baseAttr, character);
        (NowHp, MaxHp, CurrentUnyong, CurrentWeight) = (baseAttr.Hp, baseAttr.Hp, baseAttr.Unyong, baseAttr.Weight);
        (Atk, Def, Agi, Dex, Cri, Blc, Rng) = (baseAttr.Atk, baseAttr.Def, baseAttr.Agi, baseAttr.Dex, baseAttr.Cri, baseAttr.Blc, baseAttr.Rng);
        CurrentUnyongDelta = baseAttr.UnyongDelta.Clone();
        if (owned is not null) AddEquipment(owned);
    }

    /// <summary>Health of the shield. It takes damage before the unit does.</summary>
    public int NowHpSheild { get; private set; }

    public float Atk { get; set; }
    public float Def { get; set; }
    public int Dex { get; set; }
    public int Dexp { get; set; }
    public int Agi { get; set; }
    public int Agip { get; set; }
    public int Cri { get; set; }
    public float Rng { get; set; }
    public float Blc { get; set; }

    public int Level => baseAttr.Level;
    public int Love => baseAttr.Love;
    public int OriginalMaxHp => baseAttr.Hp;
    public float OriginalAtk => baseAttr.Atk;
    public float OriginalDef => baseAttr.Def;
    public float OriginalDex => baseAttr.Dex;
    public int OriginalAgi => baseAttr.Agi;
    public int OriginalCri => baseAttr.Cri;
    public float OriginalRng => baseAttr.Rng;
    public float OriginalBlc => baseAttr.Blc;
    public int OriginalWeight => baseAttr.Weight;

    /// <summary>How long the unit waits from one turn to the next. The number has no unit of time: a unit with half the value acts twice as often.</summary>
    public int Weight => Math.Max(1, OriginalWeight + WeightBias);

    public int ExtraHitNum => baseAttr.ExtraHitNum;

    public int CounterAttackProbability => 50;

    public UnyongDelta CurrentUnyongDelta { get; private set; }

    public UnyongDelta OriginUnyongDelta => baseAttr.UnyongDelta;

    /// <summary>Total damage that the unit has caused in this battle.</summary>
    public int TotalDamage { get; set; }

    /// <summary>Total damage that the unit has received in this battle.</summary>
    public int TotalHurt { get; set; }

    /// <summary>Changes the health of the shield. A shield without health is removed together with its status effects.</summary>
    public void AddHpSheild(int value)
    {
        NowHpSheild = Math.Max(0, NowHpSheild + value);
        if (NowHpSheild == 0) character.RemoveBuff(static buff => buff.Command == UtilityCommand.LIFE_SHEILD, isRemoveAll: true);
    }

    /// <summary>Returns the morale that the unit gains from its next attack. The result is random.</summary>
    public int CalculateUnyongDelta()
        => (int)MathF.Round(character.Fight.Dice.Vary((CurrentUnyongDelta.unyongMin + CurrentUnyongDelta.unyongMax) * 0.5f, Blc * 0.01f));

    public void SetFatigueState(int fatigue)
    {
        var fraction = Tools.GetFatigueAddition(fatigue);
        (Atk, Def) = (MathF.Round(fraction * Atk), MathF.Round(fraction * Def));
        (Agi, Dex, Cri) = (Whole(fraction * Agi), Whole(fraction * Dex), Whole(fraction * Cri));
    }

    /// <summary>Returns a copy of the attributes. It is used to predict the turn order without changing the unit.</summary>
    public CharacterAttr Clone()
    {
        var copy = (CharacterAttr)MemberwiseClone();
        copy.CurrentUnyongDelta = CurrentUnyongDelta.Clone();
        return copy;
    }

    /// <summary>Returns the current value of an attribute; 0 if there is no attribute for the command.</summary>
    /// <param name="command">Name of the attribute, for example <c>DEF</c> for the defense.</param>
    public float GetAttritube(UtilityCommand command) => command switch
    {
        UtilityCommand.MAXHP => MaxHp,
        UtilityCommand.NOWHP => NowHp,
        UtilityCommand.ATK => Atk,
        UtilityCommand.DEF => Def,
        UtilityCommand.WEIGHT => Weight,
        UtilityCommand.RNG => Rng,
        UtilityCommand.AGI => Agi,
        UtilityCommand.AGIP => Agip,
        UtilityCommand.DEX => Dex,
        UtilityCommand.DEXP => Dexp,
        UtilityCommand.CRI => Cri,
        UtilityCommand.BLC => Blc,
        UtilityCommand.COUNTERATTACK => CounterAttackProbability,
        UtilityCommand.EXHIT => ExtraHitNum,
        UtilityCommand.UNYONG => CurrentUnyong,
        UtilityCommand.CRIDAMAGE_UNDERER or UtilityCommand.CRIDAMAGE_ATTACKER => StrategySystem.CriticalFactor,
        _ => 0,
    };

    /// <summary>
    /// Returns the value of an attribute without equipment and status effects; 0 if there is no attribute for the command. Also returns 0 for the waiting time,
    /// which is <see cref="OriginalWeight"/>.
    /// </summary>
    /// <param name="command">Name of the attribute, for example <c>DEF</c> for the defense.</param>
    public float GetOriginalAttributeValue(UtilityCommand command) => command switch
    {
        UtilityCommand.MAXHP => OriginalMaxHp,
        UtilityCommand.ATK => OriginalAtk,
        UtilityCommand.DEF => OriginalDef,
        UtilityCommand.RNG => OriginalRng,
        UtilityCommand.AGI => OriginalAgi,
        UtilityCommand.DEX => OriginalDex,
        UtilityCommand.CRI => OriginalCri,
        UtilityCommand.BLC => OriginalBlc,
        _ => 0,
    };

    /// <summary>
    /// Changes an attribute. Does nothing for the values that only <see cref="HitCalculation"/> uses, such as the damage of critical hits, and for health, morale
    /// and waiting time, which have methods of their own.
    /// </summary>
    /// <param name="command">Name of the attribute, for example <c>DEF</c> for the defense.</param>
    public void AddAttritubeValue(UtilityCommand command, float value)
    {
        switch (command)
        {
            case UtilityCommand.ATK: Atk += value; break;
            case UtilityCommand.DEF: Def += value; break;
            case UtilityCommand.RNG: Rng += value; break;
            case UtilityCommand.BLC: Blc += value; break;
            case UtilityCommand.AGI: Agi += Whole(value); break;
            case UtilityCommand.AGIP: Agip += Whole(value); break;
            case UtilityCommand.DEX: Dex += Whole(value); break;
            case UtilityCommand.DEXP: Dexp += Whole(value); break;
            case UtilityCommand.CRI: Cri += Whole(value); break;
        }
    }

    void AddEquipment(Sabrel owned)
    {
        (MaxHp, CurrentWeight) = (Whole(Tools.GetTotal_MaxHp(owned)), Whole(Tools.GetTotal_Weight(owned)));
        (Atk, Def) = (MathF.Round(Tools.GetTotal_Atk(owned)), MathF.Round(Tools.GetTotal_Def(owned)));
        (Agi, Dex, Cri) = (Whole(Tools.GetTotal_Agi(owned)), Whole(Tools.GetTotal_Dex(owned)), Whole(Tools.GetTotal_Cri(owned)));
        (Blc, Rng) = (MathF.Round(Tools.GetTotal_Blc(owned)), MathF.Round(Tools.GetTotal_Rng(owned)));
    }

    static int Whole(float value) => (int)MathF.Round(value);
}
