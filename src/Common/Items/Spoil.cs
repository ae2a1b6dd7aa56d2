namespace Kelto.Networking;

/// <summary>One reward.</summary>
public class Spoil
{
    public SpoilType spoilType;
    public int spoilID, quantity;

    public Spoil()
    {
    }

    public Spoil(SpoilType type, int id, int quantity) => (spoilType, spoilID, this.quantity) = (type, id, quantity);
}
