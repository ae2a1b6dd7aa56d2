using Newtonsoft.Json.Linq;

namespace Server;

/// <summary>Answers requests about mails and their gifts.</summary>
static class MailBox
{
    /// <summary>Limit for one response. The client reads at most 16 MB, and a mail has about 1 kB.</summary>
    const int MaxMails = 5000;

    public static void Register(Operations all) => all
        .Add("mailbox/checkmail", Check)
        .Add<ChangeMailMessage>("mailbox/readMail", Read)
        .Add<ChangeMailMessage>("mailbox/lockMail", Lock)
        .Add<ChangeMailsMessage>("mailbox/deleteMails", Delete)
        .Add<ReceiveMailSpoilMessage>("mailbox/receiveMailSpoil", TakeGifts)
        .Add<ChangeMailsMessage>("mailbox/receiveAllMailSpoil", TakeAllGifts);

    /// <summary>
    /// Returns the mails, those with unclaimed gifts first if there are too many. Expired mails stay stored: if the clock was ahead, they are valid
    /// again after its correction.
    /// </summary>
    static GetAllMailsMessage Check(Account account) => new()
    {
        Mails = [.. account.Mails.Values.Where(mail => !account.IsExpired(mail)).OrderBy(static mail => mail.IsAllSpoilReceived).Take(MaxMails).Select(mail => WithRemainingTime(account, mail))],
    };

    /// <summary>For a mail that expires, the client receives the remaining time instead of the whole one.</summary>
    static Mail WithRemainingTime(Account account, Mail mail)
    {
        if (!mail.IsTimeLimited) return mail;
        var copy = Records.Read<Mail>(Records.Write(mail));
        copy.RevokeTimeSpan = mail.ReceiveTime + mail.RevokeTimeSpan - account.Now;
        return copy;
    }

    static object Read(Account account, ChangeMailMessage request)
    {
        MarkRead(account, Find(account, request.MailID));
        return new ResponseWithoutChanges(new ChangeMailMessage { MailID = request.MailID });
    }

    static object Lock(Account account, ChangeMailMessage request)
    {
        Find(account, request.MailID).IsLocked ^= true;
        return new ResponseWithoutChanges(new ChangeMailMessage { MailID = request.MailID });
    }

    static ChangeMailsMessage Delete(Account account, ChangeMailsMessage request)
    {
        foreach (var mail in request.MailIDs.Select(id => account.Mails.GetValueOrDefault(id) ?? throw new Rejection(Mail_Not_Exist)))
        {
            if (mail.IsLocked || !mail.IsAllSpoilReceived) throw new Rejection(Mail_Cannot_Be_Delete);
            account.Mails.Remove(mail.ID);
        }
        return request;
    }

    /// <summary>Takes the selected gifts. Gifts above the maximum quantity of their kind stay in the mail.</summary>
    static ReceiveMailSpoilMessage TakeGifts(Account account, ReceiveMailSpoilMessage request)
    {
        var mail = Find(account, request.MailID);
        if (request.BoolList.Count != mail.SpoilList.Count) throw new Rejection(Parameter_Error);
        var selected = mail.SpoilList.Select((gift, index) => request.BoolList[index] && !mail.SpoilStatusList[index] && !account.ExceedsMaximum(gift)).ToList();
        var wanted = mail.SpoilList.Where((_, index) => selected[index]).ToList();
        if (account.CheckStorage(wanted) is not Success and var error) throw new Rejection(error);
        account.Give(wanted);
        mail.SpoilStatusList = [.. mail.SpoilStatusList.Zip(selected, (wasTaken, isTaken) => wasTaken || isTaken)];
        MarkRead(account, mail);
        return new ReceiveMailSpoilMessage { MailID = mail.ID, BoolList = mail.SpoilStatusList };
    }

    /// <summary>
    /// Claims all gifts of several mails. If the gifts of a mail do not fit into the storage, that mail stays unchanged. Expired mails give nothing, and the
    /// response tells the client to remove them.
    /// </summary>
    static ReceiveAllMailSpoilMessage TakeAllGifts(Account account, ChangeMailsMessage request)
    {
        var reply = new ReceiveAllMailSpoilMessage { SnapshotList = ListExpired(account) };
        foreach (var id in request.MailIDs.Distinct())
        {
            var mail = account.Mails.GetValueOrDefault(id) ?? throw new Rejection(Mail_Not_Exist);
            if (account.IsExpired(mail)) continue;
            var wanted = mail.SpoilList.Where((_, index) => !mail.SpoilStatusList[index]).ToList();
            if (account.CheckStorage(wanted) != Success || wanted.Exists(account.ExceedsMaximum))
            {
                reply.FullMailIDs.Add(mail.ID);
                continue;
            }
            account.Give(wanted);
            mail.SpoilStatusList = mail.SpoilStatusList.ConvertAll(_ => true);
            MarkRead(account, mail);
            reply.SuccessMailIDs.Add(mail.ID);
        }
        return reply;
    }

    static void MarkRead(Account account, Mail mail)
    {
        if (!mail.IsRead) (mail.IsRead, mail.ReadTime) = (true, account.Now);
    }

    /// <summary>Returns a mail. If it has expired, the rejection tells the client which mails to remove.</summary>
    static Mail Find(Account account, long id)
    {
        var mail = account.Mails.GetValueOrDefault(id) ?? throw new Rejection(Mail_Not_Exist);
        return account.IsExpired(mail) ? throw new Rejection(Mail_OverTime, new SnapshotMessage { SnapshotList = ListExpired(account) }) : mail;
    }

    static List<Snapshot> ListExpired(Account account)
    {
        var expiredIDs = new JArray(account.Mails.Values.Where(account.IsExpired).Select(mail => mail.ID));
        return [new Snapshot { SnapshotType = SnapshotType.RemoveDueMails, JObject = new JObject { ["data"] = expiredIDs } }];
    }
}
