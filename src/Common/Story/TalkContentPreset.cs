using Newtonsoft.Json;

namespace Kelto;

/// <summary>Table of the lines in stories. "[:player_name]" is replaced by the name of the player.</summary>
[LoadedAt(LoadTime.Login)]
public class TalkContentPreset : Preset<TalkContentPreset>
{
    public string actorCg = "";

    [JsonProperty("actorName")]
    public string writtenActorName = "";

    [JsonProperty("Content")]
    public string writtenContent = "";

    protected override string? FileName => "ParagraphsContent";
}
