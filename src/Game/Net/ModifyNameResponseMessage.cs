namespace Kelto.Networking;

/// <summary>Whether the player is called by her new name now.</summary>
public class ModifyNameResponseMessage
{
    public bool IsModify;
}
