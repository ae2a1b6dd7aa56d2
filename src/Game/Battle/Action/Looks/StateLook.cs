namespace Kelto.BattleScene;

/// <summary>The template "StatePoison" lasts; "StatePoisonStart" and "StatePoisonEnd" are its beginning and its end.</summary>
public sealed class StateLook
{
    public string name = "";

    /// <summary>Where the effect does her harm.</summary>
    public string lowered = "";

    /// <summary>Where it lasts.</summary>
    public BodyParts at = BodyParts.Hip;

    public string sound = "";

    /// <summary>Whether it is seen and heard when it comes, and not again each time that it acts.</summary>
    public bool once;
}
