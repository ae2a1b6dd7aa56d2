namespace Kelto.Networking;

/// <summary>Screens that count for a quest when the player opens them.</summary>
public enum TutorialQuestEnum
{
    OpenHelp = 1, OpenBattleInfo, BattleForm, BattleSetAI,
}

public class TutorialRequest
{
    public int TutorialStatus;
}

public class TutorialResponse : SnapshotMessage
{
    public int TutorialStatus;
}

public class TutorialQuestRequest
{
    public TutorialQuestEnum TutorialQuestType;
}

public class TutorialQuestResponse : SnapshotMessage
{
    public int TutorialStatus;
}
