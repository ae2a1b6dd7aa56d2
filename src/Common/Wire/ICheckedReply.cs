namespace Kelto.Networking;

/// <summary>A response that the client checks before it applies any change. An incomplete response counts as a server error.</summary>
public interface ICheckedReply
{
    bool IsWhole();
}
