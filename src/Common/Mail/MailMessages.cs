namespace Kelto.Networking;

public class GetAllMailsMessage : SnapshotMessage
{
    public List<Mail> Mails = [];
}

/// <summary>What the player wants, and what the server has done.</summary>
public class ChangeMailMessage : SnapshotMessage
{
    public long MailID;
}

/// <inheritdoc cref="ChangeMailMessage"/>
public class ChangeMailsMessage
{
    public List<long> MailIDs = [];
}

/// <inheritdoc cref="ChangeMailMessage"/>
public class ReceiveMailSpoilMessage : SnapshotMessage
{
    public long MailID;

    /// <summary>For each gift, whether it is taken.</summary>
    public List<bool> BoolList = [];
}

public class ReceiveAllMailSpoilMessage : SnapshotMessage
{
    /// <summary>The letters that were emptied, and those for whose gifts there is no room.</summary>
    public List<long> SuccessMailIDs = [], FullMailIDs = [];
}
