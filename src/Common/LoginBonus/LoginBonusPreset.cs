namespace Kelto;

/// <summary>Table of login rewards for each day of each month.</summary>
[LoadedAt(LoadTime.MainScene)]
public class LoginBonusPreset : Preset<LoginBonusPreset>
{
    static readonly Dictionary<(int Year, int Month), Dictionary<int, LoginBonusPreset>> months = [];

    public int year, month, loginDaysCount;
    public SpoilType bonusType;
    public int contentID, quantity;

    /// <summary>1 if players with a monthly card receive the reward twice.</summary>
    public int subscriptionExtra;

    public Dictionary<int, LoginBonusPreset>? GetMonthLoginBonusPreset(int i_year, int month) => months.GetValueOrDefault((i_year, month));

    protected override void BuildPool()
    {
        months.Clear();
        // The table may contain 31 days for every month. Ignore those that do not exist.
        foreach (var month in Datas.GroupBy(row => (row.year, row.month)))
            months[month.Key] = month.Where(row => row.loginDaysCount <= DateTime.DaysInMonth(row.year, row.month)).ToDictionary(row => row.loginDaysCount);
    }
}
