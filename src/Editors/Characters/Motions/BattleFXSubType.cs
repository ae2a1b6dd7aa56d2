using System.ComponentModel;

namespace RTE.CharacterEditor;

/// <summary>Whose effects they are: those of whoever attacks, those of whoever is hit, and what flies between them.</summary>
public enum BattleFXSubType
{
    [Description("全部")] All,
    [Description("一般")] General,
    [Description("攻擊")] Attack,
    [Description("受擊")] Hurt,
    [Description("飛行物")] Bullet,
}
