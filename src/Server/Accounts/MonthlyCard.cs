namespace Server;

/// <summary>
/// The days that the player has paid for with one kind of monthly card. The account counts days that have begun instead of storing a last date,
/// because the clock of the machine can be wrong when the player buys the card.
/// </summary>
public sealed class MonthlyCard
{
    /// <summary>Number of all days that the player has ever paid for, and number of those days that were over before today.</summary>
    public int PaidDays, UsedDays;

    /// <summary>IDs of the mails with the daily gifts, in the order of the days; 0 for a mail that is not known.</summary>
    public List<long> MailIDs = [];

    internal int DaysLeft => PaidDays - UsedDays;
}
