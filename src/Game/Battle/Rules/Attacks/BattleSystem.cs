namespace Kelto.BattleScene;

/// <summary>
/// Decides what comes of an attack. Everything has happened when a call returns: units are hurt, hearts have changed, effects have acted,
/// and the records of the turn tell it in its order to whoever shows it.
/// </summary>
public sealed partial class BattleSystem(Fight fight) : IGameSystem
{
    /// <summary>Somebody's health, heart or life has changed.</summary>
    public event Action<Character>? HpChanged, UnyongChanged, Fallen;

    /// <summary>A hit is seen.</summary>
    public event Action<ProcessedData>? Struck;

    public RoundAction roundAction { get; private set; } = new();

    /// <summary>The attack that is worked out.</summary>
    public AttackAction? currentAttackAction { get; set; }

    /// <summary>Where effects that act now are noted, for being shown.</summary>
    public List<UtilityActing> currentUtilityActings { get; set; } = [];

    /// <summary>Where those who fall now are noted.</summary>
    public List<Character> currentDeadCharacters { get; set; } = [];

    /// <summary>How the dice have fallen in this turn.</summary>
    public List<DamageTemp> Damages { get; } = [];

    /// <summary>Whose turn it is, for effects.</summary>
    public Character? currentUtilitySelf { get; private set; }

    /// <summary>On whom an effect acts at this moment.</summary>
    public Character? currentUtilitySelected { get; set; }

    /// <summary>The two of the hit that is worked out.</summary>
    public Character? currentAttacker { get; private set; }

    /// <inheritdoc cref="currentAttacker"/>
    public Character? currentUnderer { get; private set; }

    /// <summary>Whom the skill reaches, and whom of them it is meant for.</summary>
    public List<Character> rangeCharacters { get; private set; } = [];

    /// <inheritdoc cref="rangeCharacters"/>
    public List<Character> AttackUnderers { get; private set; } = [];

    /// <summary>Whom the attack on each chosen target would reach, see <see cref="FindTargetsOnly"/>.</summary>
    public List<List<Character>> PreviewAttackUnderers { get; } = [];

    /// <summary>Who was hit in this turn, but for those whom an answer hit; who dodged, and who was hit badly.</summary>
    public List<Character> hitUnderers { get; } = [];

    /// <inheritdoc cref="hitUnderers"/>
    public List<Character> missUnderers { get; } = [];

    /// <inheritdoc cref="hitUnderers"/>
    public List<Character> criUnderers { get; } = [];

    public void Release()
    {
        Damages.Clear();
        ClearTarget();
    }

    public void SetAttackTarget(Character? attacker, Character? underer) => (currentAttacker, currentUnderer) = (attacker, underer);

    public void SetUtilityTarget(Character? self, Character? selected) => (currentUtilitySelf, currentUtilitySelected) = (self, selected);

    /// <summary>What the action of this moment does to a fighter.</summary>
    public List<DamageTemp> FindDamages(int undererBattleID) => Damages.FindAll(damage => damage.undererBattleID == undererBattleID);

    public void ClearTarget()
    {
        SetUtilityTarget(null, null);
        SetAttackTarget(null, null);
        (rangeCharacters, AttackUnderers) = ([], []);
        PreviewAttackUnderers.Clear();
        hitUnderers.Clear();
        missUnderers.Clear();
        criUnderers.Clear();
    }

    /// <summary>Shows a hit that was worked out before.</summary>
    public void OnDamaged(ProcessedData processedData) => Struck?.Invoke(processedData);

    public void AddStateActing(UtilityActing.UtilityActingType type, Character unit)
        => currentUtilityActings.Add(new UtilityActing(type, unit, null));

    public bool IsSkillSealed(Character? unit) => unit?.HasBuff(UtilityCommand.SEALSKILL) == true;

    public bool HasImmobilization(Character? unit) => unit?.HasBuff(UtilityCommand.IMMOBILIZATION) == true;

    public bool IsAfraidOf(Character? attacker, Character? underer) => IsHeldBy(attacker, underer, UtilityCommand.FEAR);

    public bool IsAngryAt(Character? attacker, Character? underer) => IsHeldBy(attacker, underer, UtilityCommand.ANGER);

    public bool IsHidden(Character? attacker, Character? underer) => attacker is not null && underer?.HasBuff(UtilityCommand.HIDDEN) == true;

    public bool HasSealAcupoint(Character? attacker, Character? underer)
        => attacker is not null && underer?.HasBuff(UtilityCommand.SEALACUPOINT) == true;

    static bool IsHeldBy(Character? holder, Character? source, UtilityCommand command)
        => source is not null && holder?.ContainsBuff(buff => buff.Command == command && buff.SourceBattleID == source.BattleID) == true;
}
