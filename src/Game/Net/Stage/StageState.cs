namespace Kelto.MainScene;

/// <summary>
/// Whether the player can enter a stage now. If not: the stage is locked, it is closed at this time, or the player has completed it as often as its limit
/// allows. Locked and closed stages are hidden.
/// </summary>
public enum StageState
{
    Opened, Unopened_Locked, Unopened_Time, Unopened_PassTime,
}
