namespace Kelto;

/// <summary>Table of the mottos for the login bonus of each month.</summary>
[LoadedAt(LoadTime.MainScene)]
public class LoginBonusDescriptionPreset : Preset<LoginBonusDescriptionPreset>
{
    public int year, month;
    public string subtitle = "";

    public LoginBonusDescriptionPreset? GetDescriptionPreset(int year, int month)
        => Array.FindLast(Datas, row => row.year == year && row.month == month);
}
