using System.ComponentModel;

namespace RTE.CharacterEditor;

/// <summary>How the mouse moves somebody: over the ground, or up and down.</summary>
public enum DragDirection
{
    [Description("水平")] Horizontal,
    [Description("垂直")] Vertical,
}
