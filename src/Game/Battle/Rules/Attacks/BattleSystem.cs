namespace Kelto.BattleScene;

/// <summary>
/// Calculates the results of attacks. When a method returns, all changes of health, morale and status effects are already applied.
/// The records of the turn list these changes in order, so that the animations can show them later.
/// </summary>
public sealed partial class BattleSystem(Fight fight) : IGameSystem
{
    /// <summary>
    /// <c>HpChanged</c> is raised when a unit's health changes, <c>UnyongChanged</c> when its morale changes, and <c>UnitDied</c> when it dies.
    /// </summary>
    public event Action<Character>? HpChanged, UnyongChanged, UnitDied;

    /// <summary>Raised when an animation shows a hit. The damage was applied earlier.</summary>
    public event Action<ProcessedData>? HitShown;

    public RoundAction roundAction { get; private set; } = new();

    /// <summary>Record of the attack that is being calculated; null before the first attack.</summary>
    public AttackAction? currentAttackAction { get; set; }

    /// <summary>The record to which status effects that act now are added. The animations show them later.</summary>
    public List<UtilityActing> currentUtilityActings { get; set; } = [];

    /// <summary>The record to which units that die now are added. The animations show their deaths later.</summary>
    public List<Character> currentDeadCharacters { get; set; } = [];

    /// <summary>Calculated results of all hits in this turn.</summary>
    public List<DamageTemp> Damages { get; } = [];

    /// <summary>The unit whose turn it is. Null between turns.</summary>
    public Character? currentUtilitySelf { get; private set; }

    /// <summary>The unit on which a status effect or skill acts now; null if there is none.</summary>
    public Character? currentUtilitySelected { get; set; }

    /// <summary>The unit that strikes the current hit; null if there is none. In a counter-attack, this is the target of the original attack.</summary>
    public Character? currentAttacker { get; private set; }

    /// <summary>The unit that receives the current hit; null if there is none.</summary>
    public Character? currentUnderer { get; private set; }

    /// <summary>All units in the range of the current skill, on both sides.</summary>
    public List<Character> rangeCharacters { get; private set; } = [];

    /// <summary>The units that the current skill affects.</summary>
    public List<Character> AttackUnderers { get; private set; } = [];

    /// <summary>For each selected target, the units that the attack on it would hit. See <see cref="FindTargetsOnly"/>.</summary>
    public List<List<Character>> PreviewAttackUnderers { get; } = [];

    /// <summary>Units that were hit in this turn. Hits of counter-attacks don't count.</summary>
    public List<Character> hitUnderers { get; } = [];

    /// <summary>Units that an attack has missed in this turn.</summary>
    public List<Character> missUnderers { get; } = [];

    /// <summary>Units that received a critical hit in this turn.</summary>
    public List<Character> criUnderers { get; } = [];

    public void Release()
    {
        Damages.Clear();
        ClearTarget();
    }

    public void SetAttackTarget(Character? attacker, Character? underer) => (currentAttacker, currentUnderer) = (attacker, underer);

    public void SetUtilityTarget(Character? self, Character? selected) => (currentUtilitySelf, currentUtilitySelected) = (self, selected);

    /// <summary>
    /// Runs an action that casts effects or strikes while another one is still being calculated. The action may change who attacks, on whom effects act and to
    /// which records they are added. Afterwards, the previous values are restored, also after an error.
    /// </summary>
    /// <returns>The result of the action.</returns>
    public T RunNested<T>(Func<T> action)
    {
        var (self, selected, attacker, underer) = (currentUtilitySelf, currentUtilitySelected, currentAttacker, currentUnderer);
        var (actings, deaths) = (currentUtilityActings, currentDeadCharacters);
        try
        {
            return action();
        }
        finally
        {
            SetUtilityTarget(self, selected);
            SetAttackTarget(attacker, underer);
            (currentUtilityActings, currentDeadCharacters) = (actings, deaths);
        }
    }

    /// <summary>Returns the calculated results of this turn's hits on a unit.</summary>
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

    /// <summary>Raises <see cref="HitShown"/> when an animation shows a hit.</summary>
    public void OnDamaged(ProcessedData processedData) => HitShown?.Invoke(processedData);

    public void AddStateActing(UtilityActing.UtilityActingType type, Character unit)
        => currentUtilityActings.Add(new UtilityActing(type, unit, null));

    public bool IsSkillSealed(Character? unit) => unit?.HasBuff(UtilityCommand.SEALSKILL) == true;

    public bool HasImmobilization(Character? unit) => unit?.HasBuff(UtilityCommand.IMMOBILIZATION) == true;

    public bool IsAfraidOf(Character? attacker, Character? underer) => HasEffectFrom(attacker, underer, UtilityCommand.FEAR);

    public bool IsAngryAt(Character? attacker, Character? underer) => HasEffectFrom(attacker, underer, UtilityCommand.ANGER);

    public bool IsHidden(Character? attacker, Character? underer) => attacker is not null && underer?.HasBuff(UtilityCommand.HIDDEN) == true;

    public bool HasSealAcupoint(Character? attacker, Character? underer)
        => attacker is not null && underer?.HasBuff(UtilityCommand.SEALACUPOINT) == true;

    static bool HasEffectFrom(Character? holder, Character? source, UtilityCommand command)
        => source is not null && holder?.ContainsBuff(buff => buff.Command == command && buff.SourceBattleID == source.BattleID) == true;
}
