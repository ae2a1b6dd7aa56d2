namespace Kelto.BattleScene;

// Her health, heart and weight, and how she falls.
public sealed partial class Character
{
    /// <summary>What is left of all her heart when she uses her ultimate.</summary>
    public const int HalfUnyong = ConstData.UNYONG_MAX / 2;

    public bool IsDead { get; private set; }

    /// <summary>A unit of the player is only hurt when she falls for the first time.</summary>
    public DeadState DeadState { get; set; }

    /// <summary>Her health or her heart has changed, which her bars have yet to show.</summary>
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

    /// <summary>Heals or hurts her; her shield takes the damage first.</summary>
    public void AddHp(int value, Action<Character>? onComplete = null)
    {
        if (value < 0 && Attr.NowHpSheild is > 0 and var shield)
        {
            Attr.AddHpSheild(value);
            value = Math.Min(0, shield + value);
        }
        SetHp(Math.Clamp(Attr.NowHp + value, 0, Attr.MaxHp), onComplete);
    }

    /// <summary>Changes how much health she can have, and fills it up.</summary>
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
        // Nobody loses heart who has none.
        if (Attr.CurrentUnyong != before) onComplete?.Invoke(this);
    }

    public void AddUnyoungValue(int value, Action<Character>? onComplete = null) => SetUnyoungValue(Attr.CurrentUnyong + value, onComplete);

    /// <summary>Half her heart buys her a place at the front of the order, and her ultimate.</summary>
    public void ReserveUltimateSkill()
    {
        (IsWeightChange, IsUseUlt, IsUseUlt_Reserve) = (true, true, true);
        InitUnyoungValue(HalfUnyong);
    }

    /// <summary>How often she has begun to wait for a whole turn.</summary>
    public int Waits { get; private set; }

    /// <summary>Lets her wait for a whole turn again.</summary>
    public void SetNormalWeight() => (Attr.CurrentWeight, Waits) = (Attr.Weight, Waits + 1);

    public void AddWeight(int weight) => Attr.CurrentWeight = Math.Max(Math.Min(0, Attr.CurrentWeight), Attr.CurrentWeight + weight);

    /// <summary>Lets every turn of hers take longer, from the next one on.</summary>
    public void AddWeightBias(int weightBias) => Attr.WeightBias += weightBias;

    /// <summary>Marks her as fallen. Whoever has let her fall goes on with what follows from it.</summary>
    public void Died()
    {
        IsDead = true;
        DeadState = Faction == Faction.Sabrel && DeadState == DeadState.None ? DeadState.Injury : DeadState.Dying;
        Fight.Rules.currentDeadCharacters.Add(this);
    }
}
