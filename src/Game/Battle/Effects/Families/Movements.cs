namespace Kelto.BattleScene.Families;

/// <summary>What throws somebody, changes where she may land, or calls up foes and terrain.</summary>
[Unbuilt]
static class Movements
{
    public static readonly Dictionary<UtilityCommand, Effect> Table = [];
}
