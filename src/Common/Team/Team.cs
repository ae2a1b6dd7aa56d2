namespace Kelto;

/// <summary>A team of up to five units, with their target strategies and two cheer skills.</summary>
public class Team
{
    public const int MAX_MEMBER_COUNT = 5, MAX_CHEERUPSKILL_COUNT = 2;

    readonly long[] members = new long[MAX_MEMBER_COUNT];
    readonly int[] strategies = new int[MAX_MEMBER_COUNT];

    public byte TeamIndex;
    public int CheerUpSkill1, CheerUpSkill2;

    /// <summary>ID of the errand that the team has been sent on; 0 for none.</summary>
    public int InErrand;

    // IDs of the units at the five positions of the team; 0 for an empty position.
    public long Member0 { get => members[0]; set => members[0] = value; }
    public long Member1 { get => members[1]; set => members[1] = value; }
    public long Member2 { get => members[2]; set => members[2] = value; }
    public long Member3 { get => members[3]; set => members[3] = value; }
    public long Member4 { get => members[4]; set => members[4] = value; }

    public int Ai0 { get => strategies[0]; set => strategies[0] = value; }
    public int Ai1 { get => strategies[1]; set => strategies[1] = value; }
    public int Ai2 { get => strategies[2]; set => strategies[2] = value; }
    public int Ai3 { get => strategies[3]; set => strategies[3] = value; }
    public int Ai4 { get => strategies[4]; set => strategies[4] = value; }

    public int[] CheerUpSkillIDs => [CheerUpSkill1, CheerUpSkill2];

    /// <summary>ID of the unit at a position; -1 if the position does not exist.</summary>
    public long this[int slot]
    {
        get => IsSlot(slot) ? members[slot] : -1;
        set
        {
            if (IsSlot(slot)) members[slot] = value;
        }
    }

    /// <summary>ID of a cheer skill of the team. The name is "CheerUpSkill1" or "CheerUpSkill2". For any other name, the ID is -1.</summary>
    public int this[string? name]
    {
        get => name switch { nameof(CheerUpSkill1) => CheerUpSkill1, nameof(CheerUpSkill2) => CheerUpSkill2, _ => -1 };
        set
        {
            if (name == nameof(CheerUpSkill1)) CheerUpSkill1 = value;
            if (name == nameof(CheerUpSkill2)) CheerUpSkill2 = value;
        }
    }

    public int GetMemberCount() => members.Count(id => id > 0);

    public bool IsTeamHaveAnyMember() => members.Any(id => id != 0);

    public long[] GetMembers() => [.. members];

    public int[] GetAiStrategies() => [.. strategies];

    public int GetAiStrategies(int slot) => IsSlot(slot) ? strategies[slot] : -1;

    public void SetAiStrategy(int slot, int value)
    {
        if (IsSlot(slot)) strategies[slot] = value;
    }

    public void SetAiStrategyToDefault(int slot) => SetAiStrategy(slot, 0);

    static bool IsSlot(int slot) => slot is >= 0 and < MAX_MEMBER_COUNT;
}
