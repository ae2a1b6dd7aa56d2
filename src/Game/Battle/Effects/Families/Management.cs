namespace Kelto.BattleScene.Families;

/// <summary>What lengthens, removes or sets off other effects, and what changes the game of the acupoints.</summary>
[Unbuilt]
static class Management
{
    public static readonly Dictionary<UtilityCommand, Effect> Table = [];
}
