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
    /// True if each effect consists of three templates, for the start, the duration and the end: "StateBurnStart", "StateBurn" and "StateBurnEnd".
    /// </summary>
    [Authored] public bool isState;

    /// <summary>
    /// Beginnings of the names of its effects. An effect belongs to the first group with a matching name. A group without names contains all remaining effects.
    /// </summary>
    [Authored(Optional = true)] public string[] names = [];

    public bool Contains(string effect) => names.Length == 0 || Array.Exists(names, name => effect.StartsWith(name, StringComparison.Ordinal));
}
