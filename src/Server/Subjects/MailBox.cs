using Newtonsoft.Json.Linq;

namespace Server;

/// <summary>Letters and their gifts.</summary>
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
        Mails = [.. own.Mails.Values.Where(mail => !own.IsDue(mail)).OrderBy(static mail => mail.IsAllSpoilReceived).Take(MaxMails).Select(mail => Seen(own, mail))],
    };

    /// <summary>Of a letter that does not stay, the player is told what is left of its time.</summary>
    static Mail Seen(Account own, Mail mail)
    {
        if (!mail.IsTimeLimited) return mail;
        var seen = Records.Read<Mail>(Records.Write(mail));
        seen.RevokeTimeSpan = mail.ReceiveTime + mail.RevokeTimeSpan - own.Now;
        return seen;
    }

    static object Read(Account own, ChangeMailMessage request)
    {
        MarkRead(own, Find(own, request.MailID));
        return new Silent(new ChangeMailMessage { MailID = request.MailID });
    }

    static object Lock(Account own, ChangeMailMessage request)
    {
        Find(own, request.MailID).IsLocked ^= true;
        return new Silent(new ChangeMailMessage { MailID = request.MailID });
    }

    static ChangeMailsMessage Delete(Account own, ChangeMailsMessage request)
    {
        foreach (var mail in request.MailIDs.Select(id => own.Mails.GetValueOrDefault(id) ?? throw new Refusal(Mail_Not_Exist)))
        {
            if (mail.IsLocked || !mail.IsAllSpoilReceived) throw new Refusal(Mail_Cannot_Be_Delete);
            own.Mails.Remove(mail.ID);
        }
        return request;
    }

    /// <summary>What would be too much of a kind stays in the letter.</summary>
    static ReceiveMailSpoilMessage TakeGifts(Account own, ReceiveMailSpoilMessage request)
    {
        var mail = Find(own, request.MailID);
        if (request.BoolList.Count != mail.SpoilList.Count) throw new Refusal(Parameter_Error);
        var takes = mail.SpoilList.Select((gift, place) => request.BoolList[place] && !mail.SpoilStatusList[place] && !own.IsTooMuch(gift)).ToList();
        var wanted = mail.SpoilList.Where((_, place) => takes[place]).ToList();
        if (own.LackOfRoom(wanted) is not Success and var error) throw new Refusal(error);
        own.Give(wanted);
        mail.SpoilStatusList = [.. mail.SpoilStatusList.Zip(takes, (wasTaken, isTaken) => wasTaken || isTaken)];
        MarkRead(own, mail);
        return new ReceiveMailSpoilMessage { MailID = mail.ID, BoolList = mail.SpoilStatusList };
    }

    /// <summary>Mails whose gifts do not fit into the storage stay as they are. Expired ones are ignored.</summary>
    static ReceiveAllMailSpoilMessage TakeAllGifts(Account own, ChangeMailsMessage request)
    {
        var reply = new ReceiveAllMailSpoilMessage { SnapshotList = TellDue(own) };
        foreach (var id in request.MailIDs.Distinct())
        {
            var mail = own.Mails.GetValueOrDefault(id) ?? throw new Refusal(Mail_Not_Exist);
            if (own.IsDue(mail)) continue;
            var wanted = mail.SpoilList.Where((_, place) => !mail.SpoilStatusList[place]).ToList();
            if (own.LackOfRoom(wanted) != Success || wanted.Exists(own.IsTooMuch))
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

    /// <summary>Whoever asks for a letter whose time is over hears which ones are gone.</summary>
    static Mail Find(Account own, long id)
    {
        var mail = own.Mails.GetValueOrDefault(id) ?? throw new Refusal(Mail_Not_Exist);
        return own.IsDue(mail) ? throw new Refusal(Mail_OverTime, new SnapshotMessage { SnapshotList = TellDue(own) }) : mail;
    }

    static List<Snapshot> TellDue(Account own)
    {
        var due = new JArray(own.Mails.Values.Where(own.IsDue).Select(mail => mail.ID));
        return [new Snapshot { SnapshotType = SnapshotType.RemoveDueMails, JObject = new JObject { ["data"] = due } }];
    }
}
