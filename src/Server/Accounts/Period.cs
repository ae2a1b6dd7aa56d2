namespace Server;

/// <summary>
/// What a player has used and reached in one day, week, month or season. While the period is current, the values are in the
/// <see cref="Account"/> itself.
/// </summary>
public sealed class Period
{
    public PeriodType Type;

    /// <summary>The date on which it began.</summary>
    public DateTime Start;

    public bool IsCurrent;

    /// <summary>Numbers that begin at 0 in each period, by name. Zeros are not stored.</summary>
    public Dictionary<string, int> Counts = [];

    /// <summary>The rewards that were claimed once in this period: for the activity of a day, for the purchases of a month.</summary>
    public List<int> Claimed = [];

    /// <summary>The pass of a season.</summary>
    public Pass? Pass;

    /// <summary>The mail that brought the player the unclaimed rewards when the period ended; 0 for none.</summary>
    public long MailID;
}
