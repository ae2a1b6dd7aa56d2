namespace Kelto.MainScene;

/// <summary>Whether a stage can be entered now. Only the first and the last are shown.</summary>
public enum StageState
{
    Opened, Unopened_Locked, Unopened_Time, Unopened_PassTime,
}
