namespace Kelto;

/// <summary>An accessory that the player owns.</summary>
[Unbuilt]
public class Accessory
{
    public int PresetID, Level;
}
