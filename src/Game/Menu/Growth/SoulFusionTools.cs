namespace Kelto;

[Unbuilt]
public static class SoulFusionTools
{
    /// <summary>What the soul stones of a unit add to an attribute.</summary>
    public static int GetSoulStoneAttribute(string i_attribute, Sabrel sabrel) => 0;
}
