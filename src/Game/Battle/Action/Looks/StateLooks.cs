namespace Kelto.BattleScene;

/// <summary>Default appearance and sound of the status effects with each command. A row of the table <c>Utility</c> can replace them.</summary>
public sealed class StateLooks : DataAsset
{
    public Dictionary<UtilityCommand, StateLook> looks = [];
}
