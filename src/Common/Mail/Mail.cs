namespace Kelto.Networking;

/// <summary>A mail with its attachments.</summary>
public class Mail : ModelBase
{
    public long PlayerID;
    public string Sender = "", MailTitle = "", MailDetail = "";
    public List<Spoil> SpoilList = [];

    /// <summary>For each attachment, whether the player has claimed it.</summary>
    public List<bool> SpoilStatusList = [];
    public bool IsLocked, IsRead;

    /// <summary>True if the mail expires after <see cref="RevokeTimeSpan"/>.</summary>
    public bool IsTimeLimited;
    public TimeSpan RevokeTimeSpan;
    public DateTime ReceiveTime, ReadTime;

    public bool IsAllSpoilReceived => SpoilStatusList.TrueForAll(isReceived => isReceived);
}
