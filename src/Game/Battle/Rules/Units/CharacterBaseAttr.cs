namespace Kelto;

/// <summary>Attributes of a unit at the start of a battle, without equipment. Status effects calculate percentages from them.</summary>
public sealed record CharacterBaseAttr
{
    public int Level { get; init; } = 1;
    public int Hp { get; init; } = 1;
    public int Atk { get; init; }
    public int Def { get; init; }

    /// <summary>How long the unit waits from one turn to the next. The number has no unit of time: a unit with half the value acts twice as often.</summary>
    public int Weight { get; init; } = 1;
    public int Agi { get; init; }
    public int Dex { get; init; }
    public int Cri { get; init; }
    public float Rng { get; init; }
    public float Blc { get; init; }

    /// <summary>Number of additional targets that the unit can attack.</summary>
    public int ExtraHitNum { get; init; }
    public float MoveSpd { get; init; } = 10;
    public int Unyong { get; init; } = ConstData.UNYONG_START;
    public UnyongDelta UnyongDelta { get; init; } = new(null);
    public int Love { get; init; }

    /// <summary>Returns the attributes of a companion. Its upgrades are included, its equipment is not.</summary>
    public static CharacterBaseAttr Create(Sabrel unit, SabrelPreset row) => new()
    {
        Level = unit.Level,
        Hp = Whole(Tools.GetBasic_MaxHp(unit)),
        Atk = Whole(Tools.GetBasic_Atk(unit)),
        Def = Whole(Tools.GetBasic_Def(unit)),
        Weight = Math.Max(1, row.weight),
        Agi = Whole(Tools.GetBasic_Agi(unit)),
        Dex = Whole(Tools.GetBasic_Dex(unit)),
        Cri = Whole(Tools.GetBasic_Cri(unit)),
        Rng = Whole(Tools.GetBasic_Rng(unit)),
        Blc = Whole(Tools.GetBasic_Blc(unit)),
        ExtraHitNum = row.exHit,
        UnyongDelta = new UnyongDelta(row.unyong),
        Love = row.love,
    };

    public static CharacterBaseAttr Create(EnemyPreset row, int level, int unyong) => new()
    {
        Level = level,
        Hp = Tools.ComputeLeveledAttribute(row.hp, level),
        Atk = Tools.ComputeLeveledAttribute(row.atk, level),
        Def = Tools.ComputeLeveledAttribute(row.def, level),
        Weight = Math.Max(1, row.weight),
        Agi = Tools.ComputeLeveledAttribute(row.agi, level),
        Dex = Tools.ComputeLeveledAttribute(row.dex, level),
        Cri = Tools.ComputeLeveledAttribute(row.cri, level),
        Rng = MathF.Round(row.rng),
        Blc = MathF.Round(Tools.ComputeLeveledAttribute(row.blc, level)),
        ExtraHitNum = row.exHit,
        Unyong = unyong,
        UnyongDelta = new UnyongDelta(row.unyong),
    };

    static int Whole(float value) => (int)MathF.Round(MathF.Max(1, value));
}
