namespace Kelto;

/// <summary>The lines of the stories. "[:player_name]" in them stands for the player.</summary>
public class TalkContentPreset : Preset<TalkContentPreset>
{
    const string Player = "[:player_name]";

    public string actorCg = "";

    string _actorName = "", _content = "";

    public string actorName
    {
        get => _actorName.Equals(Player, StringComparison.OrdinalIgnoreCase) ? SystemTools.GetPlayerName(true) : _actorName;
        set => _actorName = value;
    }

    public string Content
    {
        get => _content.Replace(Player, SystemTools.GetPlayerName(true), StringComparison.OrdinalIgnoreCase);
        set => _content = value;
    }

    protected override string? FileName => "ParagraphsContent";
}
