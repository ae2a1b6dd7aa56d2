using static Kelto.SBErrorCode;

namespace Kelto.Networking;

/// <summary>The letters of the player.</summary>
public sealed class MailBoxNetwork(UserNetwork hub) : BaseNetwork(hub)
{
    /// <summary>How long letters that were fetched are good enough.</summary>
    public static readonly TimeSpan GetAllTimeSpan = TimeSpan.FromSeconds(30);

    public Dictionary<long, Mail> MailsDict { get; } = [];

    /// <summary>What is unread or holds gifts, the latest first.</summary>
    public List<Mail> NonCompletedReadMailList { get; private set; } = [];

    /// <summary>What is done with, the last read first.</summary>
    public List<Mail> ReadMailList { get; private set; } = [];

    public DateTime LastGetAllTime { get; private set; }

    /// <param name="refused">Says whether it has dealt with a failure.</param>
    public Task<GetAllMailsMessage?> GetAllMails(Action? completedAction = null, Func<SBErrorCode, bool>? refused = null)
        => Ask<GetAllMailsMessage>("mailbox/checkmail", null, reply =>
        {
            MailsDict.Refill(reply.Mails, mail => mail.ID);
            SortMails();
            LastGetAllTime = DateTime.Now;
            completedAction?.Invoke();
            userNetwork.UserNetworkEvent.MailBoxHintUpdate.Notify();
        }, refused);

    public Task<Mail?> ReadMail(long mailID, Action<Mail>? successAction = null)
        => Change("mailbox/readMail", mailID, mail =>
        {
            (mail.IsRead, mail.ReadTime) = (true, GameTimeController.Now);
            SortMails();
            userNetwork.UserNetworkEvent.MailBoxHintUpdate.Notify();
            successAction?.Invoke(mail);
        });

    /// <summary>Keeps a letter from being deleted, or lets it be deleted again.</summary>
    public Task<Mail?> LockMail(long mailID, Action<Mail>? successAction = null)
        => Change("mailbox/lockMail", mailID, mail =>
        {
            mail.IsLocked = !mail.IsLocked;
            successAction?.Invoke(mail);
        });

    public Task<ChangeMailsMessage?> DeleteMail(long mailID, Action? action = null)
        => Ask<ChangeMailsMessage>("mailbox/deleteMails", new ChangeMailsMessage { MailIDs = [mailID] }, reply =>
        {
            if (!reply.MailIDs.Exists(MailsDict.ContainsKey)) return;
            RemoveMails(reply.MailIDs);
            action?.Invoke();
        });

    public Task<ChangeMailsMessage?> DeleteMails(List<long> mailIDs, Action? action = null)
        => Ask<ChangeMailsMessage>("mailbox/deleteMails", new ChangeMailsMessage { MailIDs = mailIDs }, reply =>
        {
            RemoveMails(reply.MailIDs);
            action?.Invoke();
        });

    /// <param name="recvBools">For each gift of the letter, whether to take it.</param>
    /// <param name="failAction">Hears for what there is no room.</param>
    public async Task<ReceiveMailSpoilMessage?> ReceiveMailSpoil(long mailID, List<bool> recvBools, Action? successAction = null, Action<int>? failAction = null)
        => Take(await Send("mailbox/receiveMailSpoil", new ReceiveMailSpoilMessage { MailID = mailID, BoolList = recvBools }), reply =>
        {
            if (!MailsDict.TryGetValue(reply.MailID, out var mail)) return;
            mail.SpoilStatusList = reply.BoolList;
            SortMails();
            userNetwork.UserNetworkEvent.MailBoxHintUpdate.Notify();
            userNetwork.UserNetworkEvent.ResourcesUpdate.Notify();
            successAction?.Invoke();
        }, error =>
        {
            if (error is not (Armory_Slot_Not_Enough or Accessory_Slot_Not_Enough or Both_Of_Slot_Not_Enough))
                return error == Mail_OverTime && SayWhy(error);
            failAction?.Invoke((int)error);
            return true;
        });

    /// <summary>Empties letters. The action hears which ones, and for whose gifts there is no room.</summary>
    public Task<ReceiveAllMailSpoilMessage?> ReceiveAllMailSpoil(List<long> mailIDs, Action<List<long>, List<long>>? action = null)
        => Ask<ReceiveAllMailSpoilMessage>("mailbox/receiveAllMailSpoil", new ChangeMailsMessage { MailIDs = mailIDs }, reply =>
        {
            foreach (var id in reply.SuccessMailIDs)
            {
                if (!MailsDict.TryGetValue(id, out var mail)) continue;
                mail.IsRead = true;
                mail.SpoilStatusList = mail.SpoilStatusList.ConvertAll(_ => true);
            }
            SortMails();
            userNetwork.UserNetworkEvent.MailBoxHintUpdate.Notify();
            userNetwork.UserNetworkEvent.ResourcesUpdate.Notify();
            action?.Invoke(reply.SuccessMailIDs, reply.FullMailIDs);
        });

    /// <summary>A letter has come, or was changed.</summary>
    public void SetMail(Mail mail)
    {
        MailsDict[mail.ID] = mail;
        SortMails();
        userNetwork.UserNetworkEvent.MailBoxHintUpdate.Notify();
    }

    public void RemoveMails(List<long> mailIDs)
    {
        foreach (var id in mailIDs) MailsDict.Remove(id);
        SortMails();
        userNetwork.UserNetworkEvent.MailBoxHintUpdate.Notify();
    }

    public static bool IsMailCompletedRead(Mail mail) => mail.IsRead && mail.IsAllSpoilReceived;

    public void SortMails()
    {
        NonCompletedReadMailList = [.. MailsDict.Values.Where(mail => !IsMailCompletedRead(mail)).OrderByDescending(mail => mail.ReceiveTime)];
        ReadMailList = [.. MailsDict.Values.Where(IsMailCompletedRead).OrderByDescending(mail => mail.ReadTime)];
    }

    async Task<Mail?> Change(string path, long mailID, Action<Mail> change)
    {
        Mail? mail = null;
        Take(await Send(path, new ChangeMailMessage { MailID = mailID }), changed =>
        {
            if (MailsDict.TryGetValue(changed.MailID, out mail)) change(mail);
        }, error => error == Mail_OverTime);
        return mail;
    }

    /// <summary>A letter that is too old is gone, and the refusal tells it.</summary>
    async Task<ResponseData<T>> Send<T>(string path, T message) where T : SnapshotMessage
    {
        var reply = await SendRequest<T>(path, message);
        if (userNetwork != null && reply is { error: (int)Mail_OverTime, data: { } late }) userNetwork.SnapshotCatcher(late.SnapshotList);
        return reply;
    }
}
