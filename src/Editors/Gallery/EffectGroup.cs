namespace Kelto.Editors;

/// <summary>Effects that are shown in the same way on whoever they are about.</summary>
public sealed class EffectGroup
{
    [Authored] public BodyParts at = BodyParts.Hip;

    /// <summary>Whether they move with the body instead of staying where they began.</summary>
    [Authored] public bool follows;

    /// <summary>Whether they take the colour of an element.</summary>
    [Authored] public bool isColored;

    /// <summary>Each begins, lasts and ends, with an effect for each: "StateBurnStart", "StateBurn", "StateBurnEnd".</summary>
    [Authored] public bool isState;

    [Authored] public string[] names = [];
}
