namespace Kelto;

/// <summary>The elements. Each is stronger than the next one, and fire is stronger than metal.</summary>
public enum FiveElements
{
    Null, Metal, Wood, Earth, Water, Fire,
}
