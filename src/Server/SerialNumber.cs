namespace Server;

/// <summary>A number that players type in for gifts.</summary>
public sealed class SerialNumber
{
    public int ID;
    public string Number = "";
    public List<Spoil> Gifts = [];
}
