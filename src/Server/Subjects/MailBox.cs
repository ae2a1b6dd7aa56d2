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
    static GetAllMailsMessage Check(Account own) => new()
    {
        Mails = [.. own.Mails.Values.Where(mail => !own.IsExpired(mail)).OrderBy(static mail => mail.IsAllSpoilReceived).Take(MaxMails).Select(mail => WithRemainingTime(own, mail))],
    };

    /// <summary>For a mail that expires, the client receives the remaining time instead of the whole one.</summary>
    static Mail WithRemainingTime(Account own, Mail mail)
    {
        if (!mail.IsTimeLimited) return mail;
        var seen = Records.Read<Mail>(Records.Write(mail));
        seen.RevokeTimeSpan = mail.ReceiveTime + mail.RevokeTimeSpan - own.Now;
        return seen;
    }

    static object Read(Account own, ChangeMailMessage request)
    {
        MarkRead(own, Find(own, request.MailID));
        return new ResponseWithoutChanges(new ChangeMailMessage { MailID = request.MailID });
    }

    static object Lock(Account own, ChangeMailMessage request)
    {
        Find(own, request.MailID).IsLocked ^= true;
        return new ResponseWithoutChanges(new ChangeMailMessage { MailID = request.MailID });
    }

    static ChangeMailsMessage Delete(Account own, ChangeMailsMessage request)
    {
        foreach (var mail in request.MailIDs.Select(id => own.Mails.GetValueOrDefault(id) ?? throw new Rejection(Mail_Not_Exist)))
        {
            if (mail.IsLocked || !mail.IsAllSpoilReceived) throw new Rejection(Mail_Cannot_Be_Delete);
            own.Mails.Remove(mail.ID);
        }
        return request;
    }

    /// <summary>Takes the selected gifts. Gifts above the maximum quantity of their kind stay in the mail.</summary>
    static ReceiveMailSpoilMessage TakeGifts(Account own, ReceiveMailSpoilMessage request)
    {
        var mail = Find(own, request.MailID);
        if (request.BoolList.Count != mail.SpoilList.Count) throw new Rejection(Parameter_Error);
        var takes = mail.SpoilList.Select((gift, place) => request.BoolList[place] && !mail.SpoilStatusList[place] && !own.ExceedsMaximum(gift)).ToList();
        var wanted = mail.SpoilList.Where((_, place) => takes[place]).ToList();
        if (own.CheckStorage(wanted) is not Success and var error) throw new Rejection(error);
        own.Give(wanted);
        mail.SpoilStatusList = [.. mail.SpoilStatusList.Zip(takes, (wasTaken, isTaken) => wasTaken || isTaken)];
        MarkRead(own, mail);
        return new ReceiveMailSpoilMessage { MailID = mail.ID, BoolList = mail.SpoilStatusList };
    }

    /// <summary>
    /// Takes the gifts of several mails. If the gifts of a mail do not fit into the storage, the mail stays as it is. Expired mails give nothing.
    /// </summary>
    static ReceiveAllMailSpoilMessage TakeAllGifts(Account own, ChangeMailsMessage request)
    {
        var reply = new ReceiveAllMailSpoilMessage { SnapshotList = ListExpired(own) };
        foreach (var id in request.MailIDs.Distinct())
        {
            var mail = own.Mails.GetValueOrDefault(id) ?? throw new Rejection(Mail_Not_Exist);
            if (own.IsExpired(mail)) continue;
            var wanted = mail.SpoilList.Where((_, place) => !mail.SpoilStatusList[place]).ToList();
            if (own.CheckStorage(wanted) != Success || wanted.Exists(own.ExceedsMaximum))
            {
                reply.FullMailIDs.Add(mail.ID);
                continue;
            }
            own.Give(wanted);
            mail.SpoilStatusList = mail.SpoilStatusList.ConvertAll(_ => true);
            MarkRead(own, mail);
            reply.SuccessMailIDs.Add(mail.ID);
        }
        return reply;
    }

    static void MarkRead(Account own, Mail mail)
    {
        if (!mail.IsRead) (mail.IsRead, mail.ReadTime) = (true, own.Now);
    }

    /// <summary>Returns a mail. If it has expired, the rejection tells the client which mails to remove.</summary>
    static Mail Find(Account own, long id)
    {
        var mail = own.Mails.GetValueOrDefault(id) ?? throw new Rejection(Mail_Not_Exist);
        return own.IsExpired(mail) ? throw new Rejection(Mail_OverTime, new SnapshotMessage { SnapshotList = ListExpired(own) }) : mail;
    }

    static List<Snapshot> ListExpired(Account own)
    {
        var due = new JArray(own.Mails.Values.Where(own.IsExpired).Select(mail => mail.ID));
        return [new Snapshot { SnapshotType = SnapshotType.RemoveDueMails, JObject = new JObject { ["data"] = due } }];
    }
}
