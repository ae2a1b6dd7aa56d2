namespace Server;

// Mails that the game sends by itself. Their texts are in a table.
public sealed partial class Account
{
    /// <summary>Maximum number of expired mails that stay stored. If the clock was ahead, they are valid again after its correction.</summary>
    public const int MaxExpiredMails = 200;

    /// <summary>Sends a mail to the player. Returns the ID of the mail.</summary>
    internal long Send(SystemMail letter, List<Spoil>? gifts = null)
    {
        var text = Array.Find(Tables.All<Mail>("Letter"), row => row.ID == (int)letter)
            ?? throw new TableException("Letter", $"there is no row {(int)letter}");
        var mail = new Mail
        {
            ID = NewID(), PlayerID = Player.ID, Sender = text.Sender, MailTitle = text.MailTitle, MailDetail = text.MailDetail,
            SpoilList = gifts ?? text.SpoilList,
            IsTimeLimited = text.IsTimeLimited, RevokeTimeSpan = text.RevokeTimeSpan, ReceiveTime = Now,
        };
        mail.SpoilStatusList = [.. mail.SpoilList.Select(_ => false)];
        Mails.Add(mail.ID, mail);
        return mail.ID;
    }

    /// <summary>Sends rewards that the player has not claimed in time. Returns the ID of the mail, or 0 if there are no rewards.</summary>
    long SendUnclaimed(List<Spoil> rewards) => rewards.Count == 0 ? 0 : Send(SystemMail.UnclaimedRewards, Shop.Combine(rewards));

    /// <summary>
    /// Removes a mail that was sent too early because of a wrong clock. Returns false if the mail no longer exists or if the player has already taken something
    /// from it.
    /// </summary>
    bool RevokeMail(long id)
        => Mails.TryGetValue(id, out var mail) && mail.SpoilStatusList.TrueForAll(static isTaken => !isTaken) && Mails.Remove(id);

    /// <summary>
    /// Deletes expired mails if there are more than <see cref="MaxExpiredMails"/>. The latest ones stay, and those with unclaimed gifts have priority.
    /// </summary>
    void RemoveExpiredMails()
    {
        var expired = Mails.Values.Where(IsExpired).OrderBy(static mail => mail.IsAllSpoilReceived).ThenByDescending(static mail => mail.ReceiveTime).ToList();
        foreach (var mail in expired.Skip(MaxExpiredMails)) Mails.Remove(mail.ID);
    }

    internal bool IsExpired(Mail mail) => mail.IsTimeLimited && mail.ReceiveTime + mail.RevokeTimeSpan <= Now;
}
