namespace Kelto.MainScene;

/// <summary>The reason why no further run can be added to a sweep; <c>None</c> if a run can be added.</summary>
public enum QuickBattleLimit { None, Passes, Tickets, Fatigue }

/// <summary>Calculates how many times a team can sweep a stage, and the cost in tickets and fatigue.</summary>
/// <param name="passes">How many more times the player may pass the stage.</param>
/// <param name="teamFatigue">Fatigue that one run adds to the whole team. The members share it equally.</param>
/// <param name="fatigue">Current fatigue of each member.</param>
public sealed class QuickBattlePlan(int tickets, int passes, int teamFatigue, int[] fatigue)
{
    public int Count { get; private set; } = 1;

    public int Tickets => tickets;

    public int TicketsLeft => Math.Max(0, tickets - Count);

    public int TeamFatigue => teamFatigue * Count;

    /// <summary>Fatigue that all runs together add to each member.</summary>
    public int FatiguePerMember => FatiguePerRun * Count;

    public bool HasTickets => Count <= tickets;

    int FatiguePerRun => teamFatigue / fatigue.Length;

    /// <summary>Maximum number of runs that the team's fatigue allows. No member may be exhausted at the start of a run.</summary>
    int MaxByFatigue => FatiguePerRun == 0 ? int.MaxValue : Math.Max(1, (Sabrel.MostFatigue - fatigue.Max()) / FatiguePerRun + 1);

    /// <summary>Returns true if the member is too tired for one more run.</summary>
    public bool IsTooTired(int member) => fatigue[member] + FatiguePerMember > Sabrel.MostFatigue;

    /// <summary>Adds a run and returns <c>None</c>. If that is impossible, returns the limit that prevents it.</summary>
    public QuickBattleLimit Add()
    {
        var wanted = Count + 1;
        var limit = wanted > passes ? QuickBattleLimit.Passes
            : wanted > tickets ? QuickBattleLimit.Tickets
            : wanted > MaxByFatigue ? QuickBattleLimit.Fatigue
            : QuickBattleLimit.None;
        if (limit == QuickBattleLimit.None) Count = wanted;
        return limit;
    }

    public void Remove() => Count = Math.Max(1, Count - 1);

    public void SetMin() => Count = 1;

    public void SetMax() => Count = Math.Max(1, Math.Min(passes, Math.Min(tickets, MaxByFatigue)));
}
