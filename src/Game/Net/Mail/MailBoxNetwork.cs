using static Kelto.SBErrorCode;

namespace Kelto.Networking;

/// <summary>The player's mails.</summary>
public sealed class MailBoxNetwork(UserNetwork hub) : BaseNetwork(hub)
{
    /// <summary>Time after which loaded mails are out of date.</summary>
    public static readonly TimeSpan GetAllTimeSpan = TimeSpan.FromSeconds(30);

    public Dictionary<long, Mail> MailsDict { get; } = [];

    /// <summary>Mails that are unread or have unclaimed attachments, newest first.</summary>
    public List<Mail> NonCompletedReadMailList { get; private set; } = [];

    /// <summary>Read mails without unclaimed attachments, last read first.</summary>
    public List<Mail> ReadMailList { get; private set; } = [];

    public DateTime LastGetAllTime { get; private set; }

    /// <summary>Loads all mails.</summary>
    /// <param name="handleError">Error handler. Returns true if it has handled the error. Otherwise, the player sees an error message.</param>
    public Task<GetAllMailsMessage?> GetAllMails(Action? completedAction = null, Func<SBErrorCode, bool>? handleError = null)
        => Request<GetAllMailsMessage>("mailbox/checkmail", null, reply =>
        {
            MailsDict.ReplaceAll(reply.Mails, mail => mail.ID);
            SortMails();
            LastGetAllTime = DateTime.Now;
            completedAction?.Invoke();
            userNetwork.UserNetworkEvent.MailBoxHintUpdate.Notify();
        }, handleError);

    public Task<Mail?> ReadMail(long mailID, Action<Mail>? successAction = null)
        => Change("mailbox/readMail", mailID, mail =>
        {
            (mail.IsRead, mail.ReadTime) = (true, GameTimeController.Now);
            SortMails();
            userNetwork.UserNetworkEvent.MailBoxHintUpdate.Notify();
            successAction?.Invoke(mail);
        });

    /// <summary>Locks a mail, or unlocks a locked one. A locked mail cannot be deleted. Returns null after a failure.</summary>
    public Task<Mail?> LockMail(long mailID, Action<Mail>? successAction = null)
        => Change("mailbox/lockMail", mailID, mail =>
        {
            mail.IsLocked = !mail.IsLocked;
            successAction?.Invoke(mail);
        });

    public Task<ChangeMailsMessage?> DeleteMail(long mailID, Action? action = null)
        => Request<ChangeMailsMessage>("mailbox/deleteMails", new ChangeMailsMessage { MailIDs = [mailID] }, reply =>
        {
            if (!reply.MailIDs.Exists(MailsDict.ContainsKey)) return;
            RemoveMails(reply.MailIDs);
            action?.Invoke();
        });

    public Task<ChangeMailsMessage?> DeleteMails(List<long> mailIDs, Action? action = null)
        => Request<ChangeMailsMessage>("mailbox/deleteMails", new ChangeMailsMessage { MailIDs = mailIDs }, reply =>
        {
            RemoveMails(reply.MailIDs);
            action?.Invoke();
        });

    /// <param name="recvBools">For each attachment of the mail, whether to claim it.</param>
    /// <param name="failAction">Called with the error code if the player has no space for the attachments.</param>
    /// <returns>The response; null after a failure.</returns>
    public async Task<ReceiveMailSpoilMessage?> ReceiveMailSpoil(long mailID, List<bool> recvBools, Action? successAction = null, Action<int>? failAction = null)
        => HandleResponse(await Send("mailbox/receiveMailSpoil", new ReceiveMailSpoilMessage { MailID = mailID, BoolList = recvBools }), reply =>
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
                return error == Mail_OverTime && ShowReason(error);
            failAction?.Invoke((int)error);
            return true;
        });

    /// <summary>
    /// Claims all attachments of these mails. The action receives two lists of mail IDs: claimed mails, and mails for which the player has no space. Returns
    /// null after a failure.
    /// </summary>
    public Task<ReceiveAllMailSpoilMessage?> ReceiveAllMailSpoil(List<long> mailIDs, Action<List<long>, List<long>>? action = null)
        => Request<ReceiveAllMailSpoilMessage>("mailbox/receiveAllMailSpoil", new ChangeMailsMessage { MailIDs = mailIDs }, reply =>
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

    /// <summary>Adds a new mail or replaces a changed one.</summary>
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
        HandleResponse(await Send(path, new ChangeMailMessage { MailID = mailID }), changed =>
        {
            if (MailsDict.TryGetValue(changed.MailID, out mail)) change(mail);
        }, error => error == Mail_OverTime);
        return mail;
    }

    /// <summary>Sends a request about a mail. If the mail has expired, the error response contains the state change that removes it.</summary>
    async Task<ResponseData<T>> Send<T>(string path, T message) where T : SnapshotMessage
    {
        var reply = await SendRequest<T>(path, message);
        if (userNetwork.Exists() && reply is { error: (int)Mail_OverTime, data: { } changes }) userNetwork.SnapshotCatcher(changes.SnapshotList);
        return reply;
    }
}
