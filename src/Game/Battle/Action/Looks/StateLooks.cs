namespace Kelto.BattleScene;

/// <summary>
/// Default visual effects and sounds for each kind of status effect. A row of the table <c>Utility</c> can replace them for a single status effect.
/// </summary>
public sealed class StateLooks : DataAsset
{
    public Dictionary<UtilityCommand, StateLook> looks = [];
}
