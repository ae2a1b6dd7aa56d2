namespace Kelto;

[Unbuilt]
public static class StageTools
{
    /// <summary>The stage whose battle was begun last.</summary>
    public static int GetLastEnteredStageId() => Settings.GetInt("CurrentEnterStage");
}
