namespace Server;

// Letters that the game writes by itself. Their words stand in a table.
public sealed partial class Account
{
    internal void Send(Letter letter, List<Spoil>? gifts = null)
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
    }

    /// <summary>What the player has earned and not taken in time is not lost.</summary>
    void SendLeft(IEnumerable<Spoil> rewards)
    {
        if (Shop.Joined(rewards) is { Count: > 0 } gifts) Send(Letter.LeftBehind, gifts);
    }

    internal bool IsDue(Mail mail) => mail.IsTimeLimited && mail.ReceiveTime + mail.RevokeTimeSpan <= Now;
}
