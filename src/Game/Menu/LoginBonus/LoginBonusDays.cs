namespace Kelto;

/// <summary>The days of a month with their rewards.</summary>
public sealed class LoginBonusDays : Component
{
    [Authored] public LoginBonusItemUI day = null!;

    Rows<LoginBonusItemUI>? all;

    public int Count => Days.Count;

    Rows<LoginBonusItemUI> Days => all ??= new(day);

    /// <summary>Returns a day by its number. The first day has the number 1.</summary>
    public LoginBonusItemUI this[int number] => Days[number - 1];

    public void SetItems(List<LoginBonusPurchaseInfo> rewards)
    {
        Days.Clear();
        foreach (var (index, reward) in rewards.Index()) Days.Add().SetInfo(index + 1, reward);
    }

    /// <summary>Sets the states of all days. Days after the last claimed one are available until today, even if the player has missed their dates.</summary>
    /// <param name="claimedDays">Number of claimed days, counted from the start of the month.</param>
    /// <param name="today">Number of the current day.</param>
    /// <param name="highlightsToday">Whether the current day is highlighted if it is not claimed yet.</param>
    public void SetBonusStates(int claimedDays, int today, bool highlightsToday)
    {
        for (var number = 1; number <= Count; number++)
            this[number].SetIconState(number <= claimedDays ? BonusState.Taken : number <= today ? BonusState.Available : BonusState.NotAvailable, highlightsToday && number == today);
    }
}
