namespace Server;

/// <summary>A serial number that players enter to receive gifts.</summary>
public sealed class SerialNumber
{
    public int ID;
    public string Number = "";
    public List<Spoil> Gifts = [];
}
