namespace Kelto.BattleScene;

/// <summary>How effects are seen and heard whose rows do not say it themselves, by their command.</summary>
public sealed class StateLooks : DataAsset
{
    public Dictionary<UtilityCommand, StateLook> looks = [];
}
