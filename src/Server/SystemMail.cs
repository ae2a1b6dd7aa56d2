namespace Server;

/// <summary>The mails that the game sends by itself. The value is the ID of the row with their text.</summary>
enum SystemMail
{
    Welcome = 1, Workshop, NoRoom = 101, MonthlyCard, SerialNumber, UnclaimedRewards, AccessoriesFull,
}
