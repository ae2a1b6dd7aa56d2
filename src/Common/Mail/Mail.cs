namespace Kelto.Networking;

/// <summary>A letter with its gifts.</summary>
public class Mail : ModelBase
{
    public long PlayerID;
    public string Sender = "", MailTitle = "", MailDetail = "";
    public List<Spoil> SpoilList = [];

    /// <summary>For each gift, whether it was taken.</summary>
    public List<bool> SpoilStatusList = [];
    public bool IsLocked, IsRead;

    /// <summary>Whether it will be gone after <see cref="RevokeTimeSpan"/>.</summary>
    public bool IsTimeLimited;
    public TimeSpan RevokeTimeSpan;
    public DateTime ReceiveTime, ReadTime;

    public bool IsAllSpoilReceived => SpoilStatusList.TrueForAll(isReceived => isReceived);
}
