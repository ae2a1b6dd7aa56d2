namespace Kelto.MainScene;

/// <summary>What keeps a stage from being swept once more.</summary>
public enum QuickBattleLimit { None, Passes, Tickets, Fatigue }

/// <summary>How often a team may sweep a stage, and what that costs.</summary>
/// <param name="passes">How often the stage may still be passed.</param>
/// <param name="teamFatigue">What one run tires the whole team.</param>
/// <param name="fatigue">How tired each member is.</param>
public sealed class QuickBattlePlan(int tickets, int passes, int teamFatigue, int[] fatigue)
{
    public int Count { get; private set; } = 1;

    public int Tickets => tickets;

    public int TicketsLeft => Math.Max(0, tickets - Count);

    public int TeamFatigue => teamFatigue * Count;

    /// <summary>What all runs together tire each member.</summary>
    public int FatigueOfEach => Cost * Count;

    public bool HasTickets => Count <= tickets;

    int Cost => teamFatigue / fatigue.Length;

    /// <summary>Nobody may start a run who is worn out before it.</summary>
    int MostByFatigue => Cost == 0 ? int.MaxValue : Math.Max(1, (Sabrel.MostFatigue - fatigue.Max()) / Cost + 1);

    /// <summary>Whether a member is too tired for one run more.</summary>
    public bool IsTooTired(int member) => fatigue[member] + FatigueOfEach > Sabrel.MostFatigue;

    /// <summary>Adds a run, or says why not.</summary>
    public QuickBattleLimit Add()
    {
        var wanted = Count + 1;
        var limit = wanted > passes ? QuickBattleLimit.Passes
            : wanted > tickets ? QuickBattleLimit.Tickets
            : wanted > MostByFatigue ? QuickBattleLimit.Fatigue
            : QuickBattleLimit.None;
        if (limit == QuickBattleLimit.None) Count = wanted;
        return limit;
    }

    public void Remove() => Count = Math.Max(1, Count - 1);

    public void SetLeast() => Count = 1;

    public void SetMost() => Count = Math.Max(1, Math.Min(passes, Math.Min(tickets, MostByFatigue)));
}
