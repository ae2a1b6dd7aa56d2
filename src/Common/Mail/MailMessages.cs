namespace Kelto.Networking;

public class GetAllMailsMessage : SnapshotMessage
{
    public List<Mail> Mails = [];
}

/// <summary>Changes a mail. The client sends this message as a request, and the server returns the same message as its response.</summary>
public class ChangeMailMessage : SnapshotMessage
{
    public long MailID;
}

/// <summary>Changes several mails. The client sends this message as a request, and the server returns the same message as its response.</summary>
public class ChangeMailsMessage
{
    public List<long> MailIDs = [];
}

/// <summary>Claims attachments of a mail. The client sends this message as a request, and the server returns the same message as its response.</summary>
public class ReceiveMailSpoilMessage : SnapshotMessage
{
    public long MailID;

    /// <summary>For each attachment, whether the player has claimed it.</summary>
    public List<bool> BoolList = [];
}

public class ReceiveAllMailSpoilMessage : SnapshotMessage
{
    /// <summary>IDs of the mails whose attachments were all claimed, and of those whose attachments do not fit into the storage.</summary>
    public List<long> SuccessMailIDs = [], FullMailIDs = [];
}
