using Newtonsoft.Json;

namespace Kelto;

/// <summary>A unit that the player owns. Values that can be calculated from the tables are not sent.</summary>
public class Sabrel : ModelBase
{
    const int BaseMaxLevel = 80;

    /// <summary>Each duplicate that the player receives raises the maximum level of the unit by this number.</summary>
    public const int LevelsPerLimit = 5;

    /// <summary>A unit with more fatigue than this cannot join a battle.</summary>
    public const int MostFatigue = 1000;

    int _fatigue;
    int _gmControlFatigue = MostFatigue;

    public int PresetID, Level;
    public uint Exp;

    /// <summary>How often duplicates of the unit have raised its maximum level.</summary>
    public int Limit;

    /// <summary>Health in percent of its maximum.</summary>
    public float Hp;
    public float Favorability;
    public int FavorabilityLevel;
    public byte FavorabilityClass;
    public DeadState DeadState;

    /// <summary>Fatigue points that the unit must recover before its light injury is healed.</summary>
    public int InjuryRest;
    public bool Lock;
    public DateTime CreateTime;

    /// <summary>Time up to which the recovery from <see cref="Fatigue"/> is calculated.</summary>
    public DateTime FatigueChangeTime;
    public int StrengthenATKValue, StrengthenAGIValue, StrengthenDEFValue, StrengthenDEXValue;
    public byte WeaponSkillLevel, PassiveSkillLevel, UltimateSkillLevel;

    /// <summary>IDs of the equipped accessories by slot; 0 for an empty slot.</summary>
    public long[] AccessoryArray = [];

    /// <summary>Number of finished reforms (permanent improvements), and the ID of the effect of each.</summary>
    public int ReformState;
    public int[] ReformContentArray = new int[6];

    /// <summary>
    /// Soul stones of the unit by slot: the IDs of their items, and whether each had a great success (see <see cref="SoulFusionTools.GreatSuccess"/>).
    /// </summary>
    public int[] SoulFusionArray = new int[3], SoulFusionStatusArray = new int[3];
    public int AvailableBelongingsSlot;

    /// <summary>IDs of two skins: the one for battles, then the one for everywhere else.</summary>
    public int[] Skin = new int[2];

    /// <summary>True while the tutorial shows a fixed fatigue instead of the real one.</summary>
    [JsonIgnore]
    public bool IsGmControlFatigue { get; private set; }

    /// <summary>Keeps the fatigue that the tutorial displays instead of the real one, when the server has sent new data of the unit.</summary>
    /// <param name="before">The previous data of the unit.</param>
    public void SeemLike(Sabrel before) => (IsGmControlFatigue, _gmControlFatigue) = (before.IsGmControlFatigue, before._gmControlFatigue);

    public int Fatigue
    {
        get => IsGmControlFatigue ? _gmControlFatigue : _fatigue;
        set => _fatigue = value;
    }

    [JsonIgnore]
    public bool IsExhausted => Fatigue > MostFatigue;

    /// <summary>True if the unit is so badly wounded that it stays at home while its team fights.</summary>
    [JsonIgnore]
    public bool IsTooWounded => DeadState == DeadState.Dying;

    public int MaxLevel => Limit * LevelsPerLimit + BaseMaxLevel;

    public float HPRatio => Hp / 100;

    /// <summary>Experience within the current level as a fraction of what the next level needs; 1 at the maximum level.</summary>
    [JsonIgnore]
    public float ExpRatio => Level >= MaxLevel ? 1
        : SabrelPreset.Instance.Find(PresetID) is { } row ? ExpTypePreset.Instance.GetShare(row.expType, Level, Exp) : 0;

    /// <summary>True if the unit cannot be strengthened further at its level.</summary>
    [JsonIgnore]
    public bool IsCurrentStrengthenValueAllMax => SabrelPreset.Instance.Find(PresetID) is { } row
        && StrengthenATKValue >= row.AtkStrengthenMaxValue(Level) && StrengthenDEFValue >= row.DefStrengthenMaxValue(Level)
        && StrengthenDEXValue >= row.DexStrengthenMaxValue(Level) && StrengthenAGIValue >= row.AgiStrengthenMaxValue(Level);

    public int AccessoryUnlockedSlotCount => ReformState switch { < 3 => 1, <= 5 => 2, _ => 3 };

    /// <summary>Reduces fatigue by one point for each interval since the last calculation. An unfinished interval counts the next time.</summary>
    public void Recover(DateTime now, int secondsForPoint, int least)
    {
        // The difference is negative if the clock was set back.
        var points = Math.Max(0, (int)MathF.Round((float)(now - FatigueChangeTime).TotalSeconds / secondsForPoint));
        FatigueChangeTime += TimeSpan.FromSeconds((double)Rest(points, least) * secondsForPoint);
    }

    /// <summary>
    /// Reduces fatigue by up to this many points, and returns the reduction. It also heals injuries: light ones after some rest, all of them when the fatigue
    /// is gone.
    /// </summary>
    public int Rest(int points, int least)
    {
        var recovered = Math.Clamp(_fatigue - least, 0, points);
        _fatigue -= recovered;
        InjuryRest = Math.Max(0, InjuryRest - recovered);
        if (_fatigue <= least || DeadState == DeadState.Injury && InjuryRest == 0) DeadState = DeadState.None;
        return recovered;
    }

    /// <summary>Lets the tutorial show a fixed fatigue instead of the real one, or ends this.</summary>
    public void SetGmControlFatigue(bool isGmControl, int value) => (IsGmControlFatigue, _gmControlFatigue) = (isGmControl, value);
}
