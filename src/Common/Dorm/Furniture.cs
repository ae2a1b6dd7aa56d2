namespace Kelto.Networking;

/// <summary>How many pieces of a kind of furniture the player owns, and how many of them stand in rooms.</summary>
public class Furniture
{
    public int FurnitureID, Quantity, Used;
}
