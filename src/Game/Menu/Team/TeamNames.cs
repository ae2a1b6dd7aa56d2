namespace Kelto.MainScene;

/// <summary>Loads and saves the names that the player gives to the teams.</summary>
public static class TeamNames
{
    const string Key = "TeamNames";
    const int LongestName = 7;

    static string[] Written
    {
        get
        {
            var names = Settings.GetText(Key).Split(',');
            Array.Resize(ref names, 6);
            return Array.ConvertAll(names, static name => name ?? "");
        }
    }

    /// <summary>Returns the team's name, or a default name with the team's number if the player has not named it.</summary>
    public static string Of(int index)
        => Written[index] is { Length: > 0 } name ? name : string.Format(Tools.GetSystemText(SystemText.TeamNumber), index + 1);

    public static void Set(int index, string name)
    {
        var names = Written;
        names[index] = name.Length > LongestName ? name[..LongestName] : name;
        Settings.Set(Key, string.Join(',', names));
        Settings.Flush();
    }
}
