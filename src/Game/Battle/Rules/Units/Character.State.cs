namespace Kelto.BattleScene;

// Health, morale, turn order and death of a unit.
public sealed partial class Character
{
    /// <summary>Morale that remains after a unit has paid for its ultimate.</summary>
    public const int HalfUnyong = ConstData.UNYONG_MAX / 2;

    public bool IsDead { get; private set; }

    /// <summary>Injury of the unit. A companion that loses all health is injured the first time, and dying the next time. Enemies are dying at once.</summary>
    public DeadState DeadState { get; set; }

    /// <summary>True if health or morale has changed and the unit's bars on the screen are not updated yet.</summary>
    public bool AreVitalsChanged { get; set; }

    public float HpProportion => (float)Attr.NowHp / Attr.MaxHp;

    public UnyongState UnyongState => Attr.CurrentUnyong switch
    {
        ConstData.UNYONG_MAX => UnyongState.Encouragement,
        0 => UnyongState.Frustration,
        _ => UnyongState.Normal,
    };

    public int GetHp() => Attr.NowHp;

    public int GetMaxHp() => Attr.MaxHp;

    public int GetUnyoungValue() => Attr.CurrentUnyong;

    public void InitHp(int value) => Attr.NowHp = value;

    public void SetHp(int value, Action<Character>? onComplete = null)
    {
        Attr.NowHp = value;
        AreVitalsChanged = true;
        onComplete?.Invoke(this);
    }

    /// <summary>Heals the unit, or causes damage if the value is negative. A shield takes the damage first.</summary>
    public void AddHp(int value, Action<Character>? onComplete = null)
    {
        if (value < 0 && Attr.NowHpSheild is > 0 and var shield)
        {
            Attr.AddHpSheild(value);
            value = Math.Min(0, shield + value);
        }
        SetHp(Math.Clamp(Attr.NowHp + value, 0, Attr.MaxHp), onComplete);
    }

    /// <summary>Changes the maximum health and fills the unit's health up to it.</summary>
    public void SetMaxHp(int value, Action<Character>? onComplete = null)
    {
        Attr.MaxHp = Math.Max(1, value);
        SetHp(Attr.MaxHp, onComplete);
    }

    public void AddMaxHp(int value, Action<Character>? onComplete = null) => SetMaxHp(Attr.MaxHp + value, onComplete);

    public void InitUnyoungValue(int value) => (Attr.CurrentUnyong, AreVitalsChanged) = (Math.Clamp(value, 0, ConstData.UNYONG_MAX), true);

    public void SetUnyoungValue(int value, Action<Character>? onComplete = null)
    {
        var before = Attr.CurrentUnyong;
        InitUnyoungValue(value);
        // Call <c>onComplete</c> only after a real change: a unit without morale cannot lose it again.
        if (Attr.CurrentUnyong != before) onComplete?.Invoke(this);
    }

    public void AddUnyoungValue(int value, Action<Character>? onComplete = null) => SetUnyoungValue(Attr.CurrentUnyong + value, onComplete);

    /// <summary>Takes half of the unit's morale for its ultimate, and marks the unit to move to the front of the turn order.</summary>
    public void ReserveUltimateSkill()
    {
        (IsWeightChange, IsUseUlt, IsUseUlt_Reserve) = (true, true, true);
        InitUnyoungValue(HalfUnyong);
    }

    /// <summary>How often the unit has begun to wait for its next turn.</summary>
    public int WaitingPeriods { get; private set; }

    /// <summary>Lets the unit wait for its next turn: sets its waiting time to the full value.</summary>
    public void SetNormalWeight() => (Attr.CurrentWeight, WaitingPeriods) = (Attr.Weight, WaitingPeriods + 1);

    public void AddWeight(int weight) => Attr.CurrentWeight = Math.Max(Math.Min(0, Attr.CurrentWeight), Attr.CurrentWeight + weight);

    /// <summary>Makes the unit wait longer for each of its turns, starting with the next one.</summary>
    public void AddWeightBias(int weightBias) => Attr.WeightBias += weightBias;

    /// <summary>Marks the unit as dead. The caller activates the status effects that react to its death.</summary>
    public void Died()
    {
        IsDead = true;
        DeadState = Faction == Faction.Sabrel && DeadState == DeadState.None ? DeadState.Injury : DeadState.Dying;
        Fight.Rules.currentDeadCharacters.Add(this);
    }
}
