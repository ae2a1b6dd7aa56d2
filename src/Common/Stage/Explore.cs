using Newtonsoft.Json;

namespace Kelto.Networking;

/// <summary>An exploration point of a stage, with the player's progress. Battles and other events take place at such a point.</summary>
public class Explore
{
    public int PresetID;

    /// <summary>The events at this point, as bits of <see cref="ExploreEvent"/>.</summary>
    public int Event;
    public int BattleID;
    public List<Battle>? Battles;

    [JsonIgnore]
    public bool IsVisible, IsAvailable, IsFinished;

    /// <summary><see cref="IsVisible"/>, <see cref="IsAvailable"/> and <see cref="IsFinished"/> as digits, such as "110".</summary>
    public string StateDatas
    {
        get => string.Concat(new[] { IsVisible, IsAvailable, IsFinished }.Select(isSet => isSet ? '1' : '0'));
        set => (IsVisible, IsAvailable, IsFinished) = (IsSet(value, 0), IsSet(value, 1), IsSet(value, 2));
    }

    public List<Battle> GetAlltBattles() => Battles ??= [new Battle(BattleID)];

    public int GetTotalBattleCount() => GetAlltBattles().Count;

    public Battle? GetFirstUnfinishedBattle() => GetAlltBattles().Find(battle => !battle.isFinished);

    /// <summary>Returns the index of the next battle; -1 if all are finished.</summary>
    public int GetCurrentBattleIndex() => GetAlltBattles().FindIndex(battle => !battle.isFinished);

    public bool HasEvent(ExploreEvent events) => HasEvent((int)events);

    /// <summary>Returns whether the point has all of these events.</summary>
    public bool HasEvent(int events) => (Event & events) == events;

    static bool IsSet(string digits, int place) => place < digits.Length && digits[place] == '1';
}
