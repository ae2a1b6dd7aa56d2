using Newtonsoft.Json;

namespace Kelto;

/// <summary>A unit that the player owns. What only follows from the tables does not go over the wire.</summary>
public class Sabrel : ModelBase
{
    const int BaseMaxLevel = 80;

    /// <summary>How much higher she can rise for each time that she has come again.</summary>
    public const int LevelsPerLimit = 5;

    /// <summary>Whoever is more tired than that cannot set out.</summary>
    public const int MostFatigue = 1000;

    int _fatigue;
    int _gmControlFatigue = MostFatigue;

    public int PresetID, Level;
    public uint Exp;

    /// <summary>How often her highest level was raised.</summary>
    public int Limit;

    /// <summary>Percent of all that she can have.</summary>
    public float Hp;
    public float Favorability;
    public int FavorabilityLevel;
    public byte FavorabilityClass;
    public DeadState DeadState;

    /// <summary>The points of fatigue that she has to recover from until a light injury has healed.</summary>
    public int InjuryRest;
    public bool Lock;
    public DateTime CreateTime;

    /// <summary>Since when she recovers from <see cref="Fatigue"/>.</summary>
    public DateTime FatigueChangeTime;
    public int StrengthenATKValue, StrengthenAGIValue, StrengthenDEFValue, StrengthenDEXValue;
    public byte WeaponSkillLevel, PassiveSkillLevel, UltimateSkillLevel;

    /// <summary>What she wears, slot by slot; 0 for nothing.</summary>
    public long[] AccessoryArray = [];

    /// <summary>How far she is reformed, and what each step was.</summary>
    public int ReformState;
    public int[] ReformContentArray = new int[6];

    /// <summary>The soul stones by their slots, and the state of each slot.</summary>
    public int[] SoulFusionArray = new int[3], SoulFusionStatusArray = new int[3];
    public int AvailableBelongingsSlot;

    /// <summary>Her dress in battles and everywhere else.</summary>
    public int[] Skin = new int[2];

    /// <summary>A lesson decides how tired she appears.</summary>
    [JsonIgnore]
    public bool IsGmControlFatigue { get; private set; }

    /// <summary>News of her do not end what a lesson lets her seem.</summary>
    public void SeemLike(Sabrel before) => (IsGmControlFatigue, _gmControlFatigue) = (before.IsGmControlFatigue, before._gmControlFatigue);

    public int Fatigue
    {
        get => IsGmControlFatigue ? _gmControlFatigue : _fatigue;
        set => _fatigue = value;
    }

    [JsonIgnore]
    public bool IsExhausted => Fatigue > MostFatigue;

    public int MaxLevel => Limit * LevelsPerLimit + BaseMaxLevel;

    public float HPRatio => Hp / 100;

    /// <summary>How much she has of what the next level takes: all of it where there is none.</summary>
    [JsonIgnore]
    public float ExpRatio => Level >= MaxLevel ? 1
        : SabrelPreset.Instance.Find(PresetID) is { } row ? ExpTypePreset.Instance.GetShare(row.expType, Level, Exp) : 0;

    /// <summary>Whether she cannot be strengthened further at her level.</summary>
    [JsonIgnore]
    public bool IsCurrentStrengthenValueAllMax => SabrelPreset.Instance.Find(PresetID) is { } row
        && StrengthenATKValue >= row.AtkStrengthenMaxValue(Level) && StrengthenDEFValue >= row.DefStrengthenMaxValue(Level)
        && StrengthenDEXValue >= row.DexStrengthenMaxValue(Level) && StrengthenAGIValue >= row.AgiStrengthenMaxValue(Level);

    public int AccessoryUnlockedSlotCount => ReformState switch { < 3 => 1, <= 5 => 2, _ => 3 };

    /// <summary>Takes off a point of fatigue for each interval that has gone by. What has begun of the next one counts later.</summary>
    public void Recover(DateTime now, int secondsForPoint, int least)
    {
        // The clock of the device may have been set back.
        var points = Math.Max(0, (int)MathF.Round((float)(now - FatigueChangeTime).TotalSeconds / secondsForPoint));
        FatigueChangeTime += TimeSpan.FromSeconds((double)Rest(points, least) * secondsForPoint);
    }

    /// <summary>Takes off so many points of fatigue, as far as there are any, and tells how many. A little rest heals a light injury, her fill of it any.</summary>
    public int Rest(int points, int least)
    {
        var recovered = Math.Clamp(_fatigue - least, 0, points);
        _fatigue -= recovered;
        InjuryRest = Math.Max(0, InjuryRest - recovered);
        if (_fatigue <= least || DeadState == DeadState.Injury && InjuryRest == 0) DeadState = DeadState.None;
        return recovered;
    }

    /// <summary>Lets her appear as tired as a lesson needs her, whatever she is.</summary>
    public void SetGmControlFatigue(bool isGmControl, int value) => (IsGmControlFatigue, _gmControlFatigue) = (isGmControl, value);
}
