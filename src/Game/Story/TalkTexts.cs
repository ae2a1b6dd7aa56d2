namespace Kelto;

/// <summary>The lines of the stories as the player reads them.</summary>
public static class TalkTexts
{
    const string Player = "[:player_name]";

    extension(TalkContentPreset line)
    {
        public string actorName
            => line.writtenActorName.Equals(Player, StringComparison.OrdinalIgnoreCase) ? SystemTools.GetPlayerName(true) : line.writtenActorName;

        public string Content => line.writtenContent.Replace(Player, SystemTools.GetPlayerName(true), StringComparison.OrdinalIgnoreCase);
    }
}
