namespace Kelto.Networking;

/// <summary>How far the player is with a stage.</summary>
[Unbuilt]
public class Stage
{
    public int PresetID;

    /// <summary>Whether it has been cleared.</summary>
    public bool State;
}
