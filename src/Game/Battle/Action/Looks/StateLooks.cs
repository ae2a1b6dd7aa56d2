namespace Kelto.BattleScene;

/// <summary>How status effects look and sound if their table rows do not say so, by command.</summary>
public sealed class StateLooks : DataAsset
{
    public Dictionary<UtilityCommand, StateLook> looks = [];
}
