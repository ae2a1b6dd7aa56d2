namespace Kelto.BattleScene;

/// <summary>Appearance and sound of a status effect.</summary>
public sealed class StateLook
{
    public string name = "";

    /// <summary>Name that is used instead of <see cref="name"/> if the status effect is negative. Empty to use <see cref="name"/> for both.</summary>
    public string lowered = "";

    /// <summary>Body part at which the lasting effect is displayed.</summary>
    public BodyParts at = BodyParts.Hip;

    public string sound = "";

    /// <summary>True if the start effect is shown only when the status effect begins, and not each time it acts.</summary>
    public bool once;
}
