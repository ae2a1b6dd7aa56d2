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

    public void SetItems(List<LoginBonusPurchaseInfo> gifts)
    {
        Days.Clear();
        foreach (var (place, gift) in gifts.Index()) Days.Add().SetInfo(place + 1, gift);
    }

    /// <summary>Sets the states of all days. Days after the last claimed one are available until today, even if the player has missed their dates.</summary>
    /// <param name="signed">Number of claimed days, counted from the start of the month.</param>
    /// <param name="today">Number of the current day.</param>
    /// <param name="marksToday">Whether the current day is highlighted if it is not claimed yet.</param>
    public void SetBonusStates(int signed, int today, bool marksToday)
    {
        for (var number = 1; number <= Count; number++)
            this[number].SetIconState(number <= signed ? BonusState.Taken : number <= today ? BonusState.Available : BonusState.NotAvailable, marksToday && number == today);
    }
}
