namespace Server;

/// <summary>The letters that the game writes; the value is their row.</summary>
enum Letter
{
    Welcome = 1, Workshop, NoRoom = 101, MonthlyCard, SerialNumber, LeftBehind,
}
