using System.ComponentModel;

namespace RTE.CharacterEditor;

/// <summary>Direction in which the author drags the attacker: over the ground, or up and down.</summary>
public enum DragDirection
{
    [Description("水平")] Horizontal,
    [Description("垂直")] Vertical,
}
