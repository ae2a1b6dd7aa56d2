namespace Kelto.BattleScene;

/// <summary>
/// An effect. Its owner, a skill or a piece of terrain, keeps it as a template; whoever it is cast on gets a copy, which acts at once or stays with her
/// and acts when its moment comes. What it does is a matter of its command, see <see cref="EffectTable"/>.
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
        Work = EffectTable.Of(Command);
    }

    public UtilityPreset Preset { get; }

    public int ID => Preset.ID;

    public string Name => Preset.name;

    /// <summary>Of several with one group, somebody has only the last; 0 for none.</summary>
    public int Group => Preset.group;

    /// <summary>How often somebody can have it; 0 for any number.</summary>
    public int StackMax => Preset.stackMax;

    public UtilityCommand Command { get; }

    public UtilityState State { get; }

    public UtilityLimitation Limitation { get; }

    /// <summary>When it acts on who has it; null for one that acts at once.</summary>
    public UtilityActiveTiming ActiveTiming { get; }

    /// <summary>What makes it older.</summary>
    public BuffUpdateTiming UpdateTiming { get; }

    /// <summary>How much longer it lasts.</summary>
    public int Duration { get; set; }

    public UtilitySourceType UtilitySource { get; }

    /// <summary>The formation that gave it.</summary>
    public FormationType FormationType { get; }

    /// <summary>Whose skill it comes from, by her place in the battle.</summary>
    public int SourceBattleID { get; }

    /// <summary>What the command is told, see <see cref="Number"/>.</summary>
    public string[] Args { get; }

    /// <summary>To whom it passes on.</summary>
    public UtilityTransferTimingEvents TransferTimingEvents { get; }

    /// <summary>What its command does.</summary>
    public Effect Work { get; protected init; }

    /// <summary>A value that may grow while somebody has it, such as the damage of a poison.</summary>
    public float Value { get; set; }

    /// <summary>How much it has hurt her last.</summary>
    public int LastDamage { get; set; }

    /// <summary>Undoes, when it leaves her, what it has changed about her.</summary>
    public Action? TakeBack { get; set; }

    public bool IsSpent => Duration <= 0 && UpdateTiming != BuffUpdateTiming.Forever;

    /// <summary>Whether it would act on somebody now.</summary>
    public Predicate<Character> Check { get; }

    uint UtilityFlag { get; }

    /// <summary>An argument as a number; 0 where it is none.</summary>
    public float Number(int index) => Parser.ToFloat(Args[index]);

    /// <summary>As many percent of something as an argument says. Whole results are exact: a hundredth is no binary fraction, so it is divided last.</summary>
    public float Share(int index, float whole) => Number(index) * whole / 100;

    /// <summary>An argument as a whole number; 0 also where it is a broken one.</summary>
    public int Whole(int index) => Parser.ToInt(Args[index]);

    public UtilityCommand CommandAt(int index) => Parser.ToEnum(Args[index], UtilityCommand.Null);

    /// <summary>Up to three commands, each with its number, from an argument on.</summary>
    public IEnumerable<(UtilityCommand Command, float Number)> Pairs(int first)
    {
        for (var i = first; i < first + 6; i += 2)
            if (CommandAt(i) is not UtilityCommand.Null and var command) yield return (command, Number(i + 1));
    }

    public bool CheckUtilityFlag(UtilityFlag flag) => Tools.CheckBinaryFlag(UtilityFlag, (int)flag);

    /// <summary>Lets it act on someone, or stay with her. False where its condition does not hold, or where she has fallen.</summary>
    public bool Cast(Character utilizator, bool isCounterAttack)
    {
        if (utilizator.IsDead || !Check(utilizator)) return false;
        if (ActiveTiming == UtilityActiveTiming.Null) Copy().Active(utilizator, isCounterAttack);
        else if (IsUselessTo(utilizator)) return false;
        else utilizator.AddBuff(Copy());
        return true;
    }

    /// <summary>Its moment has come.</summary>
    public void Active(Character utilizator, bool isCounterAttack)
    {
        if (ActiveTiming != UtilityActiveTiming.Null && IsSpent || IsUselessTo(utilizator)) return;
        Work.Active?.Invoke(this, utilizator);
        AddUtilityActing(UtilityActing.UtilityActingType.acting, utilizator);
        BuffTransfer(utilizator, isCounterAttack, [UtilityActiveTiming.Null]);
        if (UpdateTiming == BuffUpdateTiming.Active) DecreaseDuration(utilizator);
    }

    public void ActiveOnBuffAdd(Character utilizator)
    {
        Work.Added?.Invoke(this, utilizator);
        AddUtilityActing(UtilityActing.UtilityActingType.buffAdd, utilizator);
    }

    public void ActiveOnBuffRemove(Character utilizator)
    {
        // What it has changed about this turn's hits may still count it down.
        Duration = 0;
        Work.Removed?.Invoke(this, utilizator);
        TakeBack?.Invoke();
        AddUtilityActing(UtilityActing.UtilityActingType.buffRemove, utilizator);
    }

    /// <summary>It grows older, and leaves at the end of its time.</summary>
    public void DecreaseDuration(Character utilizator)
    {
        if (Duration < 1 || --Duration > 0) return;
        utilizator.buffList.Remove(this);
        ActiveOnBuffRemove(utilizator);
    }

    /// <summary>The turn in which somebody receives it does not count.</summary>
    public void CheckDurationAddBuff(Character utilizator)
    {
        if (UpdateTiming is BuffUpdateTiming.UnitTurn or BuffUpdateTiming.RoundTurn && utilizator == utilizator.Fight.Rules.currentUtilitySelf)
            Duration++;
    }

    /// <summary>Lets it pass on. True where it has done so to everybody that it could.</summary>
    public bool BuffTransfer(Character utilizator, bool isCounterAttack, ReadOnlySpan<UtilityActiveTiming> timings)
        => TransferTimingEvents.CheckTransfer(utilizator, isCounterAttack, timings);

    public void AddUtilityActing(UtilityActing.UtilityActingType type, Character unit)
        => unit.Fight.Rules.currentUtilityActings.Add(new UtilityActing(type, unit, this));

    Utility Copy()
    {
        var copy = (Utility)MemberwiseClone();
        Work.Begin?.Invoke(copy);
        return copy;
    }

    bool IsUselessTo(Character unit) => unit.IsBoss && CheckUtilityFlag(Kelto.UtilityFlag.UselessToBoss);
}
