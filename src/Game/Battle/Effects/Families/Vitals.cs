namespace Kelto.BattleScene.Families;

/// <summary>What gives or takes health, shields, heart and time.</summary>
[Unbuilt]
static class Vitals
{
    public static readonly Dictionary<UtilityCommand, Effect> Table = [];
}
