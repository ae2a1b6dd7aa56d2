namespace Kelto.MainScene;

/// <summary>What the player calls her teams.</summary>
public static class TeamNames
{
    const string Key = "TeamNames";

    static string[] Written => Settings.GetText(Key).Split(',');

    public static string Of(int index)
        => Written.ElementAtOrDefault(index) is { Length: > 0 } name ? name : string.Format(Tools.GetSystemText(SystemText.TeamNumber), index + 1);
}
