namespace Kelto;

/// <summary>The days of a month, with what each brings.</summary>
public sealed class LoginBonusDays : Component
{
    [Authored] public LoginBonusItemUI day = null!;

    Rows<LoginBonusItemUI>? all;

    public int Count => Days.Count;

    Rows<LoginBonusItemUI> Days => all ??= new(day);

    /// <summary>The first day is 1.</summary>
    public LoginBonusItemUI this[int number] => Days[number - 1];

    public void SetItems(List<LoginBonusPurchaseInfo> gifts)
    {
        Days.Clear();
        foreach (var (place, gift) in gifts.Index()) Days.Add().SetInfo(place + 1, gift);
    }

    /// <summary>Signed are the first days of a month, however many of its dates have passed: what was missed can be made up until today.</summary>
    /// <param name="marksToday">Whether today is marked, if it is not signed yet.</param>
    public void SetBonusStates(int signed, int today, bool marksToday)
    {
        for (var number = 1; number <= Count; number++)
            this[number].SetIconState(number <= signed ? BonusState.Taken : number <= today ? BonusState.Available : BonusState.NotAvailable, marksToday && number == today);
    }
}
