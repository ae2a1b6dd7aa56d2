using System.ComponentModel;

namespace RTE.CharacterEditor;

/// <summary>Kinds of keyframes that an animation can have.</summary>
public enum KeyKind
{
    [Description("特效")] Effect,
    [Description("音效")] Sound,
    [Description("武器")] Weapon,
    [Description("表情")] Face,
}
