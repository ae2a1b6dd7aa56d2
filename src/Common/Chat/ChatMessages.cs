namespace Kelto.Networking;

public class RoomMessage
{
    public int RoomId;
    public List<UserMessage> Users = [];
}

public class UserMessage
{
    public long PlayerID;
    public bool IsOnline;
}

public class ChatMessage
{
    /// <summary>0 joins the room, 1 says something.</summary>
    public int command;
    public string? snid, msg;
}

/// <summary>Tries a connection out.</summary>
public class AMsg
{
    public string a = "", b = "";
}
