namespace Kelto;

/// <summary>Table of the names and descriptions of target strategies. The ID is the value of <see cref="AiStrategy"/>.</summary>
[LoadedAt(LoadTime.Login)]
public class AiStrategyPreset : Preset<AiStrategyPreset>
{
    public string text = "", description = "", shortDescription = "";

    protected override string? FileName => "AiStrategies";
}
