namespace Kelto;

/// <summary>Returns story texts with the player's name in place of the placeholder.</summary>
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
