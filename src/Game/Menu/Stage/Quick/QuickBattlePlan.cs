namespace Kelto.MainScene;

/// <summary>
/// The reason why the player cannot win the stage one more time without a battle, for example missing tickets. <c>None</c> if the player can.
/// </summary>
public enum QuickBattleLimit { None, Passes, Tickets, Fatigue }

/// <summary>Calculates how many times a team can win a stage again without a battle, and the cost in tickets and fatigue. Each time is called a run.</summary>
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

    /// <summary>Maximum number of quick victories (runs) that the team's fatigue allows. No member may be exhausted at the start of a run.</summary>
    int MaxByFatigue => FatiguePerRun == 0 ? int.MaxValue : Math.Max(1, (Sabrel.MostFatigue - fatigue.Max()) / FatiguePerRun + 1);

    /// <summary>Returns true if the member is too tired for one more run.</summary>
    public bool IsTooTired(int member) => fatigue[member] + FatiguePerMember > Sabrel.MostFatigue;

    /// <summary>Increases the number of quick victories by 1 and returns <c>None</c>. If that is impossible, returns the limit that prevents it.</summary>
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
