namespace Kelto.BattleScene;

/// <summary>
/// Appearance and sound of a status effect. The name "StatePoison" stands for three templates: "StatePoisonStart", "StatePoison" (while the status effect
/// lasts) and "StatePoisonEnd".
/// </summary>
public sealed class StateLook
{
    public string name = "";

    /// <summary>Another name for the negative form of the status effect; empty to use <see cref="name"/> for both.</summary>
    public string lowered = "";

    /// <summary>Body part at which the lasting effect is displayed.</summary>
    public BodyParts at = BodyParts.Hip;

    public string sound = "";

    /// <summary>True if the start effect is shown only when the status effect begins, and not each time it acts.</summary>
    public bool once;
}
