namespace Kelto.MainScene;

/// <summary>What the player calls her teams.</summary>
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

    /// <summary>A team without a name is called by its number.</summary>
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
