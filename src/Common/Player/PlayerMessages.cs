namespace Kelto.Networking;

public class ModifyNameMessage
{
    public string PlayerName = "";
}

public class ModifyNameResponseMessage
{
    /// <summary>Whether the player is called by her new name now.</summary>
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
