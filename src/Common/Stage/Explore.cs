using Newtonsoft.Json;

namespace Kelto.Networking;

/// <summary>A point of a stage.</summary>
public class Explore
{
    public int PresetID;

    /// <summary>Bits of <see cref="ExploreEvent"/>.</summary>
    public int Event;
    public int BattleID;
    public List<Battle>? Battles;

    [JsonIgnore]
    public bool IsVisible, IsAvailable, IsFinished;

    /// <summary>The three of them as digits, "110".</summary>
    public string StateDatas
    {
        get => string.Concat(new[] { IsVisible, IsAvailable, IsFinished }.Select(isSet => isSet ? '1' : '0'));
        set => (IsVisible, IsAvailable, IsFinished) = (IsSet(value, 0), IsSet(value, 1), IsSet(value, 2));
    }

    public List<Battle> GetAlltBattles() => Battles ??= [new Battle(BattleID)];

    public int GetTotalBattleCount() => GetAlltBattles().Count;

    public Battle? GetFirstUnfinishedBattle() => GetAlltBattles().Find(battle => !battle.isFinished);

    /// <summary>-1 when all are over.</summary>
    public int GetCurrentBattleIndex() => GetAlltBattles().FindIndex(battle => !battle.isFinished);

    public bool HasEvent(ExploreEvent events) => HasEvent((int)events);

    /// <summary>Whether all of them await the player.</summary>
    public bool HasEvent(int events) => (Event & events) == events;

    static bool IsSet(string digits, int place) => place < digits.Length && digits[place] == '1';
}
