namespace Kelto;

/// <summary>The stage on which the player was last.</summary>
public static class StageTools
{
    const string Key = "CurrentEnterStage";

    /// <summary>The stage whose battle was begun last; 0 for none.</summary>
    public static int GetLastEnteredStageId() => Settings.GetInt(Key);

    public static void SaveLastEnteredStageId(int stageID) => Settings.Set(Key, stageID);
}
