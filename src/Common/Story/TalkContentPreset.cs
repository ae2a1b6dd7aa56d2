using Newtonsoft.Json;

namespace Kelto;

/// <summary>The lines of the stories. "[:player_name]" in them stands for the player.</summary>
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
