namespace Kelto.MainScene;

/// <summary>
/// Whether the player can enter a stage now. Otherwise, the stage is locked, closed at this time, or its number of passes is used up. Locked and closed stages
/// are hidden.
/// </summary>
public enum StageState
{
    Opened, Unopened_Locked, Unopened_Time, Unopened_PassTime,
}
