namespace Kelto.BattleScene;

/// <summary>How a status effect looks and sounds. The name "StatePoison" stands for the templates "StatePoisonStart", "StatePoison" (while it lasts) and "StatePoisonEnd".</summary>
public sealed class StateLook
{
    public string name = "";

    /// <summary>The name for a negative status effect, if it looks different.</summary>
    public string lowered = "";

    /// <summary>The body part at which the lasting effect is shown.</summary>
    public BodyParts at = BodyParts.Hip;

    public string sound = "";

    /// <summary>True if it is shown only when the status effect starts, not each time it acts.</summary>
    public bool once;
}
