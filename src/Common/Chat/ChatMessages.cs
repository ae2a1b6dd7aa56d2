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
    /// <summary>What the client requests: 0 to join the channel, 1 to send a message.</summary>
    public int command;
    public string? snid, msg;
}

/// <summary>A message that tests the connection.</summary>
public class AMsg
{
    public string a = "", b = "";
}
