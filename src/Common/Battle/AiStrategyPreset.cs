namespace Kelto;

/// <summary>How the strategies of units are described; the key is the strategy.</summary>
[LoadedAt(LoadTime.Login)]
public class AiStrategyPreset : Preset<AiStrategyPreset>
{
    public string text = "", description = "", shortDescription = "";

    protected override string? FileName => "AiStrategies";
}
