namespace Kelto;

/// <summary>What each day of logging in gives, month by month.</summary>
[LoadedAt(LoadTime.MainScene)]
public class LoginBonusPreset : Preset<LoginBonusPreset>
{
    static readonly Dictionary<(int Year, int Month), Dictionary<int, LoginBonusPreset>> months = [];

    public int year, month, loginDaysCount;
    public SpoilType bonusType;
    public int contentID, quantity;

    /// <summary>1 where holders of a monthly card get it twice.</summary>
    public int subscriptionExtra;

    public Dictionary<int, LoginBonusPreset>? GetMonthLoginBonusPreset(int i_year, int month) => months.GetValueOrDefault((i_year, month));

    protected override void BuildPool()
    {
        months.Clear();
        // Whoever writes the table need not know how long the months are.
        foreach (var month in Datas.GroupBy(row => (row.year, row.month)))
            months[month.Key] = month.Where(row => row.loginDaysCount <= DateTime.DaysInMonth(row.year, row.month)).ToDictionary(row => row.loginDaysCount);
    }
}
