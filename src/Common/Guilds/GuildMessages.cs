namespace Kelto.Networking;

public enum GuildStatus
{
    /// <summary>Everybody can join without approval.</summary>
    FreeToIn = 1,
}

public enum GuildPosition
{
    President = 1, VicePresident, GeneralMember,
}

public class Guild
{
    public int GuildID;
    public string Name = "";

    /// <summary>ID of the guild's emblem.</summary>
    public int Kanban;
    public int Level, Contribution, Population;
    public string Declaration = "";
    public GuildStatus Status;
    public int Money;
}

public class GuildMember
{
    public int GuildID;
    public long PlayerID;
    public GuildPosition Position;
    public int Contribution;
    public DateTime LastOnlineTime;
    public int Money;
}

public class BuildGuildMessage
{
    public string GuildName = "", Declaration = "";
    public int Kanban;
    public GuildStatus Status;
}
