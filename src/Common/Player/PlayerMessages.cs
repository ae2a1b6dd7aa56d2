/*
 * Carries the player's changes of name, introduction and main-screen unit, and the answers to
 * them; only the name's answer has its own success flag.
 */
namespace Kelto.Networking;

public class ModifyNameMessage
{
    public string PlayerName = "";
}

public class ModifyNameResponseMessage
{
    /// <summary>True if the name was changed.</summary>
    public bool IsModify;
}

public class UpdateSelfIntroductionReq
{
    public string Content = "";
}

public class UpdateSelfIntroductionRsp : SnapshotMessage;

public class ChangeSecretaryReq
{
    public long SBID;
}

public class ChangeSecretaryRsp : SnapshotMessage;

public class SerialNumberRes : SnapshotMessage;
