namespace Kelto.Editors;

/// <summary>Battle effects that are attached to a character in the same way.</summary>
public sealed class EffectGroup
{
    [Authored] public BodyParts at = BodyParts.Hip;

    /// <summary>True if the effects move with the body. If false, they stay at the position where they started.</summary>
    [Authored] public bool follows;

    /// <summary>True if the effects have the colour of an element.</summary>
    [Authored] public bool isColored;

    /// <summary>
    /// True if each name stands for three effects, for the start, the duration and the end: "StateBurnStart", "StateBurn" and "StateBurnEnd".
    /// </summary>
    [Authored] public bool isState;

    [Authored] public string[] names = [];
}
