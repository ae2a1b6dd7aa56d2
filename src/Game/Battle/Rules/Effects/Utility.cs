namespace Kelto.BattleScene;

/// <summary>
/// An effect of a skill or of the terrain. The original is a template. Each unit on which it is cast gets a copy, which acts at once or stays as a status effect.
/// The command of the effect decides what it does, see <see cref="EffectTable"/>.
/// </summary>
public partial class Utility
{
    public Utility(UtilityPreset preset, int sourceBattleID, UtilitySourceType utilitySource = UtilitySourceType.Null, FormationType formationType = FormationType.Null)
    {
        (Preset, SourceBattleID, UtilitySource, FormationType) = (preset, sourceBattleID, utilitySource, formationType);
        Command = Parser.ToEnum(preset.utilityCommand, UtilityCommand.Null);
        State = Parser.ToEnum(preset.state, UtilityState.Null);
        Limitation = Parser.ToEnum(preset.limitation, UtilityLimitation.Unique);
        ActiveTiming = Parser.ToEnum(preset.activeTiming, UtilityActiveTiming.Null);
        UpdateTiming = Parser.ToEnum(preset.updateTiming, BuffUpdateTiming.Forever);
        Duration = UpdateTiming == BuffUpdateTiming.Forever ? -1 : preset.duration;
        UtilityFlag = FlagFactory.CreateBinaryFlag(preset.flag, Kelto.UtilityFlag.Null);
        Args = [preset.arg_1, preset.arg_2, preset.arg_3, preset.arg_4, preset.arg_5, preset.arg_6, preset.arg_7];
        Check = ConditionFactory.CreateUtilitiesGroupCheck(preset.conditions);
        TransferTimingEvents = UtilityFactory.CreateTransfers(preset, sourceBattleID);
        Functions = EffectTable.Get(Command);
    }

    public UtilityPreset Preset { get; }

    public int ID => Preset.ID;

    public string Name => Preset.name;

    /// <summary>Number of the effect's group; 0 for no group. A unit can have only one effect of each group: the latest one.</summary>
    public int Group => Preset.group;

    /// <summary>Maximum number of copies of this status effect that one unit can have; 0 means no limit.</summary>
    public int StackMax => Preset.stackMax;

    public UtilityCommand Command { get; }

    public UtilityState State { get; }

    public UtilityLimitation Limitation { get; }

    /// <summary>The moment at which the effect acts on its unit. <c>Null</c> means at once.</summary>
    public UtilityActiveTiming ActiveTiming { get; }

    /// <summary>The kind of event that reduces <see cref="Duration"/>, such as the end of a turn.</summary>
    public BuffUpdateTiming UpdateTiming { get; }

    /// <summary>Remaining duration, as a number of <see cref="UpdateTiming"/> events; -1 for an effect that never ends.</summary>
    public int Duration { get; set; }

    public UtilitySourceType UtilitySource { get; }

    /// <summary>The formation that has cast the effect. <c>Null</c> if the effect has another origin.</summary>
    public FormationType FormationType { get; }

    /// <summary>Battle ID of the unit whose skill has cast the effect.</summary>
    public int SourceBattleID { get; }

    /// <summary>Arguments of the command. <see cref="Number"/> reads them as numbers.</summary>
    public string[] Args { get; }

    /// <summary>The other effects that this effect casts on further units, and when it does so.</summary>
    public UtilityTransferTimingEvents TransferTimingEvents { get; }

    /// <summary>The functions that do the work of this effect, for example cause the damage of poison. They depend on <see cref="Command"/>.</summary>
    public Effect Functions { get; protected init; }

    /// <summary>A value that can change while a unit has the effect, such as the damage of a poison.</summary>
    public float Value { get; set; }

    /// <summary>Health that the effect has taken from its unit when it acted the last time.</summary>
    public int LastDamage { get; set; }

    /// <summary>Undoes the changes that the effect has made to its unit. Called when the effect ends. Null if there is nothing to undo.</summary>
    public Action? Undo { get; set; }

    /// <summary>True if the effect never ends. It then needs no icon. A shield counts as not permanent, because it can break.</summary>
    public bool IsPermanent => UpdateTiming == BuffUpdateTiming.Forever && Command != UtilityCommand.LIFE_SHEILD;

    public bool IsExpired => Duration <= 0 && UpdateTiming != BuffUpdateTiming.Forever;

    /// <summary>Returns whether the condition of the effect is met for a unit.</summary>
    public Predicate<Character> Check { get; }

    uint UtilityFlag { get; }

    /// <summary>Returns an argument as a number; 0 if it is not a number.</summary>
    public float Number(int index) => Parser.ToFloat(Args[index]);

    /// <summary>Returns a percentage of a value. The division comes last, so that whole results are exact.</summary>
    /// <param name="index">Index of the argument that contains the percentage.</param>
    public float PercentageOf(int index, float whole) => Number(index) * whole / 100;

    /// <summary>Returns an argument as a whole number; 0 if it is not a whole number.</summary>
    public int Whole(int index) => Parser.ToInt(Args[index]);

    public UtilityCommand CommandAt(int index) => Parser.ToEnum(Args[index], UtilityCommand.Null);

    /// <summary>
    /// Reads up to three pairs of an attribute and a number from the arguments. Each attribute is given by the name of its command. Pairs with an unknown name
    /// are skipped.
    /// </summary>
    /// <param name="first">Index of the first pair in <see cref="Args"/>.</param>
    public IEnumerable<(UtilityCommand Command, float Number)> Pairs(int first)
    {
        for (var i = first; i < first + 6; i += 2)
            if (CommandAt(i) is not UtilityCommand.Null and var command) yield return (command, Number(i + 1));
    }

    public bool CheckUtilityFlag(UtilityFlag flag) => Tools.CheckBinaryFlag(UtilityFlag, (int)flag);

    /// <summary>Casts the effect on a unit: it acts at once or stays. Returns false if its condition is not met, or if the unit is defeated or immune.</summary>
    public bool Cast(Character utilizator, bool isCounterAttack)
    {
        if (utilizator.IsDead || !Check(utilizator)) return false;
        if (ActiveTiming == UtilityActiveTiming.Null) Copy().Active(utilizator, isCounterAttack);
        else if (IsUselessTo(utilizator)) return false;
        else utilizator.AddBuff(Copy());
        return true;
    }

    /// <summary>Lets the effect act on its unit.</summary>
    public void Active(Character utilizator, bool isCounterAttack)
    {
        if (ActiveTiming != UtilityActiveTiming.Null && IsExpired || IsUselessTo(utilizator)) return;
        Functions.Active?.Invoke(this, utilizator);
        AddUtilityActing(UtilityActing.UtilityActingType.acting, utilizator);
        BuffTransfer(utilizator, isCounterAttack, [UtilityActiveTiming.Null]);
        if (UpdateTiming == BuffUpdateTiming.Active) DecreaseDuration(utilizator);
    }

    public void ActiveOnBuffAdd(Character utilizator)
    {
        Functions.Added?.Invoke(this, utilizator);
        AddUtilityActing(UtilityActing.UtilityActingType.buffAdd, utilizator);
    }

    public void ActiveOnBuffRemove(Character utilizator)
    {
        // Set the duration to 0, so that the effect does not end a second time: the damage calculation may still try to reduce its duration in this turn.
        Duration = 0;
        Functions.Removed?.Invoke(this, utilizator);
        Undo?.Invoke();
        AddUtilityActing(UtilityActing.UtilityActingType.buffRemove, utilizator);
    }

    /// <summary>Reduces the remaining duration by one, and removes the effect when it reaches 0.</summary>
    public void DecreaseDuration(Character utilizator)
    {
        if (Duration < 1 || --Duration > 0) return;
        utilizator.buffList.Remove(this);
        ActiveOnBuffRemove(utilizator);
    }

    /// <summary>Adds one to the duration if the unit receives the effect in its own turn. Otherwise, the end of this turn would already count.</summary>
    public void CheckDurationAddBuff(Character utilizator)
    {
        if (UpdateTiming is BuffUpdateTiming.UnitTurn or BuffUpdateTiming.RoundTurn && utilizator == utilizator.Fight.Rules.currentUtilitySelf)
            Duration++;
    }

    /// <summary>Casts the effects that this effect passes on at these moments. Returns true if all of them have reached all their targets.</summary>
    public bool BuffTransfer(Character utilizator, bool isCounterAttack, ReadOnlySpan<UtilityActiveTiming> timings)
        => TransferTimingEvents.CheckTransfer(utilizator, isCounterAttack, timings);

    public void AddUtilityActing(UtilityActing.UtilityActingType type, Character unit)
        => unit.Fight.Rules.currentUtilityActings.Add(new UtilityActing(type, unit, this));

    Utility Copy()
    {
        var copy = (Utility)MemberwiseClone();
        Functions.Initialize?.Invoke(copy);
        return copy;
    }

    bool IsUselessTo(Character unit) => unit.IsBoss && CheckUtilityFlag(Kelto.UtilityFlag.UselessToBoss);
}
