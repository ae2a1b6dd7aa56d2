namespace Server;

/// <summary>
/// How likely a draw brings each rarity, in percent from one star to five. The players read the same numbers in the workshop.
/// </summary>
public sealed class DrawRates
{
    public int ID;
    public eGachaType Family;
    public int DrawID;
    public double[] Rates = [];
}
