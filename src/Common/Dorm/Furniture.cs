namespace Kelto.Networking;

/// <summary>How many items of one kind of furniture the player owns, and how many of them are placed in rooms.</summary>
public class Furniture
{
    public int FurnitureID, Quantity, Used;
}
