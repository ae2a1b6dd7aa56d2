namespace Kelto.MainScene;

/// <summary>Whether a stage can be entered now. Only stages in the first and the last state are visible.</summary>
public enum StageState
{
    Opened, Unopened_Locked, Unopened_Time, Unopened_PassTime,
}
