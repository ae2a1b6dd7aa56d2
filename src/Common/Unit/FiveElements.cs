namespace Kelto;

/// <summary>The elements in the order in which each overcomes the next, and fire metal.</summary>
public enum FiveElements
{
    Null, Metal, Wood, Earth, Water, Fire,
}
