namespace Kelto;

/// <summary>Makes effects of their rows.</summary>
[Unbuilt]
public class UtilityFactory
{
    /// <summary>Null where there is no such row.</summary>
    public Utility? CreateUtility(int id, int sourceBattleID, UtilitySourceType utilitySource, FormationType formationType) => null;
}
