namespace Kelto.Networking;

/// <summary>A reply of which nothing may be taken over where the most important is missing.</summary>
public interface ICheckedReply
{
    bool IsWhole();
}
