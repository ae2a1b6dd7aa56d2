using System.ComponentModel;

namespace RTE.CharacterEditor;

/// <summary>What can happen beside a movement.</summary>
public enum KeyKind
{
    [Description("特效")] Effect,
    [Description("音效")] Sound,
    [Description("武器")] Weapon,
    [Description("表情")] Face,
}
