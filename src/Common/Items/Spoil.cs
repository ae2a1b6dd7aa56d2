namespace Kelto.Networking;

/// <summary>A reward: its type, ID and quantity.</summary>
public class Spoil
{
    public SpoilType spoilType;
    public int spoilID, quantity;

    public Spoil()
    {
    }

    public Spoil(SpoilType type, int id, int quantity) => (spoilType, spoilID, this.quantity) = (type, id, quantity);
}
