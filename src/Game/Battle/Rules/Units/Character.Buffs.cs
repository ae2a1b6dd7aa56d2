namespace Kelto.BattleScene;

// The status effects on a unit, in the order in which the unit received them.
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

    /// <summary>
    /// Certain status effects end at certain moments, for example when the unit is hit. The key is the moment. The value is the flag of the status effects that
    /// end then.
    /// </summary>
    static readonly Dictionary<UtilityActiveTiming, UtilityFlag> removalFlags = new()
    {
        [UtilityActiveTiming.AnyAttackAfter] = UtilityFlag.RemoveIfAnyAttackAfter,
        [UtilityActiveTiming.UnderAttackAfter] = UtilityFlag.RemoveIfUnderAttackAfter,
        [UtilityActiveTiming.UnderAttackHit] = UtilityFlag.RemoveIfUnderAttackHit,
        [UtilityActiveTiming.UnderAttackCri] = UtilityFlag.RemoveIfUnderCriticalAttackHit,
    };

    readonly Utility[] accessorybuffs = [];

    public List<Utility> buffList { get; } = [];

    /// <summary>The status effect that the unit received last. Null if the unit has rejected the last one, because it already had it.</summary>
    public Utility? LastAddBuff { get; private set; }

    /// <summary>Adds a status effect to the unit, unless the unit is immune to it or already has the maximum number of them.</summary>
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
            if (present is null && buff.Group != 0 && buffList.Find(held => held.Group == buff.Group) is { } otherEffect) RemoveBuff(otherEffect);
            buffList.Add(buff);
            buff.ActiveOnBuffAdd(this);
        }
        LastAddBuff = buff;
        Fight.Rules.UseBuff(this, false, this, UtilityActiveTiming.SelfBuff);
    }

    /// <summary>Removes a status effect and reverts its changes to the unit.</summary>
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

    /// <summary>Removes all status effects whose duration is over.</summary>
    public void ReleaseZeroBuff() => RemoveBuff(static buff => buff.IsExpired, isRemoveAll: true);

    public bool HasBuff(UtilityCommand command) => buffList.Exists(buff => buff.Command == command);

    public bool ContainsBuff(Predicate<Utility> match) => buffList.Exists(match);

    public Utility? FindBuff(Predicate<Utility> match, bool findLast = false) => findLast ? buffList.FindLast(match) : buffList.Find(match);

    public List<Utility> FindAllBuff(Predicate<Utility> match) => buffList.FindAll(match);

    /// <summary>
    /// Activates the status effects that act at these moments, for example after a hit. Effects that are added during the call don't act yet.
    /// </summary>
    /// <param name="conditionCharacter">The unit that caused the moment, for example an ally that has died. Some effects only react if it is near.</param>
    public void RunBuff(bool isCounterAttack, Character? conditionCharacter, ReadOnlySpan<UtilityActiveTiming> timings)
    {
        if (buffList.Count == 0) return;
        foreach (var buff in buffList.ToArray())
        {
            if (!buffList.Contains(buff)) continue;
            if (timings.Contains(buff.ActiveTiming) && CheckUtilityActiveTiming(buff, conditionCharacter)) buff.Active(this, isCounterAttack);
            if (timings.Contains(buff.Functions.ReactionTiming)) buff.Functions.Reaction!(buff, this);
        }
        foreach (var timing in timings)
            if (removalFlags.TryGetValue(timing, out var flag))
                RemoveBuff(buff => buff.CheckUtilityFlag(flag) && !buff.CheckUtilityFlag(UtilityFlag.CannotRemove), isRemoveAll: true);
    }

    /// <summary>Casts effects on other units, if the status effects of this unit do so at one of these moments.</summary>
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
        // Take the server's random number even if the result is certain. Otherwise, the next decision would get this number.
        return (Fight.MatchServer?.TakeRandom(RandomCalculation.GetBuff_Resistance) ?? Fight.Dice.Percent()) < strength || strength >= 100;
    }

    /// <summary>
    /// Returns whether a status effect acts now. Some only act if the unit has received a positive or a negative status effect, or if a defeated ally was near.
    /// </summary>
    /// <param name="other">The unit that has caused the moment; null if there is none.</param>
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
