namespace Kelto.MainScene;

/// <summary>Loads and saves the names that the player gives to the teams.</summary>
public static class TeamNames
{
    const string Key = "TeamNames";

    /// <summary>Maximum length of a name, see <see cref="SystemTools.CutTextToLength"/>.</summary>
    public const int MaxLength = 14;

    static string[] SavedNames
    {
        get
        {
            var names = Settings.GetText(Key).Split(',');
            Array.Resize(ref names, 6);
            return Array.ConvertAll(names, static name => name ?? "");
        }
    }

    /// <summary>Returns the team's name, or a default name with the team's number if the player has not named it.</summary>
    public static string Get(int index)
        => SavedNames[index] is { Length: > 0 } name ? name : string.Format(Tools.GetSystemText(SystemText.TeamNumber), index + 1);

    public static void Set(int index, string name)
    {
        var names = SavedNames;
        names[index] = name;
        Settings.Set(Key, string.Join(',', names));
        Settings.Flush();
    }
}
