namespace Kelto;

/// <summary>Stores which stage the player has entered last.</summary>
public static class StageTools
{
    const string Key = "CurrentEnterStage";

    /// <summary>Returns the ID of the stage whose battle was started last. Returns 0 if there is none, and during the tutorial.</summary>
    public static int GetLastEnteredStageId()
        => ((TutorialFlag)User.Player.TutorialStatus).HasFlag(TutorialFlag.Spa) ? Settings.GetInt(Key) : 0;

    public static void SaveLastEnteredStageId(int stageID) => Settings.Set(Key, stageID);
}
