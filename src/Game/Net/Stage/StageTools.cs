namespace Kelto;

/// <summary>The stage on which the player was last.</summary>
public static class StageTools
{
    const string Key = "CurrentEnterStage";

    /// <summary>The stage whose battle was begun last; 0 for none, and until the first lessons are over.</summary>
    public static int GetLastEnteredStageId()
        => ((TutorialFlag)User.Player.TutorialStatus).HasFlag(TutorialFlag.Spa) ? Settings.GetInt(Key) : 0;

    public static void SaveLastEnteredStageId(int stageID) => Settings.Set(Key, stageID);
}
