namespace Kelto.BattleScene;

/// <summary>Describes which visual effects and which sound the game uses for a status effect.</summary>
public sealed class StateLook
{
    public string name = "";

    /// <summary>
    /// First part of the template names for a negative status effect, for example one that lowers the attack instead of raising it. If it is empty, negative
    /// status effects use <see cref="name"/>, like positive ones.
    /// </summary>
    public string lowered = "";

    /// <summary>Body part at which the visual effect is displayed while the status effect lasts.</summary>
    public BodyParts at = BodyParts.Hip;

    public string sound = "";

    /// <summary>
    /// True to show the start effect only when the unit gets the status effect. False to show it again each time the status effect acts, for example when
    /// poison does damage.
    /// </summary>
    public bool once;
}
