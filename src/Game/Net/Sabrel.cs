namespace Kelto;

/// <summary>A unit that the player owns.</summary>
[Unbuilt]
public class Sabrel
{
    public int PresetID;
}
