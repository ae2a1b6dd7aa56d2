namespace Kelto.BattleScene;

// The effects that stay with her, in the order in which they came.
public sealed partial class Character
{
    static readonly Dictionary<UtilityCommand, UtilityCommand> resistances = new()
    {
        [UtilityCommand.BLEEDING] = UtilityCommand.BLEEDING_R,
        [UtilityCommand.POISONING] = UtilityCommand.POISONING_R,
        [UtilityCommand.BURNING] = UtilityCommand.BURNING_R,
        [UtilityCommand.PETRIFIED] = UtilityCommand.PETRIFIED_R,
        [UtilityCommand.PARALYSIS] = UtilityCommand.PARALYSIS_R,
        [UtilityCommand.FREEZING] = UtilityCommand.FREEZING_R,
        [UtilityCommand.FEAR] = UtilityCommand.FEAR_R,
        [UtilityCommand.ANGER] = UtilityCommand.ANGER_R,
    };

    /// <summary>The moment at which each flag lets an effect go.</summary>
    static readonly Dictionary<UtilityActiveTiming, UtilityFlag> endings = new()
    {
        [UtilityActiveTiming.AnyAttackAfter] = UtilityFlag.RemoveIfAnyAttackAfter,
        [UtilityActiveTiming.UnderAttackAfter] = UtilityFlag.RemoveIfUnderAttackAfter,
        [UtilityActiveTiming.UnderAttackHit] = UtilityFlag.RemoveIfUnderAttackHit,
        [UtilityActiveTiming.UnderAttackCri] = UtilityFlag.RemoveIfUnderCriticalAttackHit,
    };

    readonly Utility[] accessorybuffs = [];

    public List<Utility> buffList { get; } = [];

    /// <summary>What she has just received, if it was not turned away.</summary>
    public Utility? LastAddBuff { get; private set; }

    /// <summary>Gives her an effect, unless she is proof against it or has it already.</summary>
    public void AddBuff(Utility buff)
    {
        if (buff.State == UtilityState.Negative && HasBuff(UtilityCommand.INVINCIBLE) || Resists(buff)) return;
        LastAddBuff = null;
        var present = buffList.Find(held => held.ID == buff.ID);
        if (present is { Limitation: UtilityLimitation.Unique }) return;
        if (present is { Limitation: UtilityLimitation.Stackable, StackMax: not 0 } && buffList.Count(held => held.ID == buff.ID) >= present.StackMax)
            return;

        buff.CheckDurationAddBuff(this);
        if (present is { Limitation: UtilityLimitation.Refreshable }) present.Duration = buff.Duration;
        else
        {
            if (present is null && buff.Group != 0 && buffList.Find(held => held.Group == buff.Group) is { } rival) RemoveBuff(rival);
            buffList.Add(buff);
            buff.ActiveOnBuffAdd(this);
        }
        LastAddBuff = buff;
        Fight.Rules.UseBuff(this, false, this, UtilityActiveTiming.SelfBuff);
    }

    /// <summary>Takes an effect from her, and with it what it has changed.</summary>
    public void RemoveBuff(Utility buff)
    {
        if (buffList.Remove(buff)) buff.ActiveOnBuffRemove(this);
    }

    public void RemoveBuff(Predicate<Utility> match, bool isRemoveAll)
    {
        if (isRemoveAll) RemoveBuffs(FindAllBuff(match));
        else if (buffList.Find(match) is { } first) RemoveBuff(first);
    }

    public void RemoveBuffs(List<Utility> buffs) => buffs.ForEach(RemoveBuff);

    public void RemoveAllBuffs() => RemoveBuffs([.. buffList]);

    /// <summary>Lets go what has lasted its time.</summary>
    public void ReleaseZeroBuff() => RemoveBuff(static buff => buff.IsSpent, isRemoveAll: true);

    public bool HasBuff(UtilityCommand command) => buffList.Exists(buff => buff.Command == command);

    public bool ContainsBuff(Predicate<Utility> match) => buffList.Exists(match);

    public Utility? FindBuff(Predicate<Utility> match, bool findLast = false) => findLast ? buffList.FindLast(match) : buffList.Find(match);

    public List<Utility> FindAllBuff(Predicate<Utility> match) => buffList.FindAll(match);

    /// <summary>Lets the effects act whose moment has come. Those that come on the way wait for the next time.</summary>
    /// <param name="conditionCharacter">Whom the moment is about, for effects that only answer to somebody near.</param>
    public void RunBuff(bool isCounterAttack, Character? conditionCharacter, ReadOnlySpan<UtilityActiveTiming> timings)
    {
        if (buffList.Count == 0) return;
        foreach (var buff in buffList.ToArray())
        {
            if (!buffList.Contains(buff)) continue;
            if (timings.Contains(buff.ActiveTiming) && CheckUtilityActiveTiming(buff, conditionCharacter)) buff.Active(this, isCounterAttack);
            if (timings.Contains(buff.Work.AnswersAt)) buff.Work.Answer!(buff, this);
        }
        foreach (var timing in timings)
            if (endings.TryGetValue(timing, out var flag))
                RemoveBuff(buff => buff.CheckUtilityFlag(flag) && !buff.CheckUtilityFlag(UtilityFlag.CannotRemove), isRemoveAll: true);
    }

    /// <summary>Lets effects pass on to others whose moment for it has come.</summary>
    public void TransferBuff(bool isCounterAttack, Character? conditionCharacter, ReadOnlySpan<UtilityActiveTiming> timings)
    {
        if (buffList.Count == 0) return;
        foreach (var buff in buffList.ToArray())
            if (buffList.Contains(buff) && !buff.TransferTimingEvents.IsEmpty && CheckUtilityActiveTiming(buff, conditionCharacter)
                && buff.BuffTransfer(this, isCounterAttack, timings) && buff.CheckUtilityFlag(UtilityFlag.RemoveIfTriggerTransferring)) RemoveBuff(buff);
    }

    public void DecreaseBuffDuration(BuffUpdateTiming updateTiming)
    {
        foreach (var buff in FindAllBuff(buff => buff.UpdateTiming == updateTiming)) buff.DecreaseDuration(this);
    }

    bool Resists(Utility buff)
    {
        if (!resistances.TryGetValue(buff.Command, out var resistance) || !HasBuff(resistance)) return false;
        var strength = buffList.Where(held => held.Command == resistance).Sum(static held => Parser.ToInt(held.Args[0]));
        // Whatever is certain takes its number from the server, too, or the next one would get it.
        return (Fight.Match?.TakeRandom(RandomCalculation.GetBuff_Resistance) ?? Fight.Dice.Percent()) < strength || strength >= 100;
    }

    /// <summary>Some moments count only when they are about a certain kind of effect, or about somebody near.</summary>
    bool CheckUtilityActiveTiming(Utility buff, Character? other)
    {
        var args = buff.Preset?.activeTimingArgs ?? [];
        return buff.ActiveTiming switch
        {
            UtilityActiveTiming.SelfBuff => other?.LastAddBuff is { } added && added.State == Parser.ToEnum(args.FirstOrDefault(), UtilityState.Null),
            UtilityActiveTiming.AnyFriendSurrondingRetreat => args.Length >= 1 && IsNear(),
            UtilityActiveTiming.FriendSurrondingRetreat => args.Length >= 2 && IsNear() && args.Skip(1).Contains($"{other!.PresetID}"),
            _ => true,
        };

        bool IsNear()
            => other is not null && other != this && new Circle(Position, Parser.ToFloat(args[0])).Intersect(other.Position, other.ColliderRadius);
    }
}
