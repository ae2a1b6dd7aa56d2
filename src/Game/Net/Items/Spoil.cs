/*
 * Describes a reward by its type, ID and quantity.
 */
namespace Kelto.Networking;

/// <summary>One reward.</summary>
public class Spoil
{
    public SpoilType spoilType;
    public int spoilID, quantity;
}
