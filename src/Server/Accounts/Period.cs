namespace Server;

/// <summary>
/// What a player has used and reached in one day, week, month or season. While the period is current, the values are in the
/// <see cref="Account"/> itself.
/// </summary>
public sealed class Period
{
    public PeriodType Type;

    /// <summary>First day of the period.</summary>
    public DateTime Start;

    public bool IsCurrent;

    /// <summary>Counters of this period, by name, for example "card 1 paid". A missing counter is 0.</summary>
    public Dictionary<string, int> Counts = [];

    /// <summary>
    /// Rewards that the player has claimed in this period: for a day, the values of <c>Player.QuestActivityReceiveList</c>; for a month, those of
    /// <see cref="Account.PurchaseRewardSteps"/>.
    /// </summary>
    public List<int> Claimed = [];

    /// <summary>Pass of this season; null for other periods, and while the season is current.</summary>
    public Pass? Pass;

    /// <summary>ID of the mail with the rewards that were unclaimed when the period ended; 0 if there is none.</summary>
    public long MailID;
}
