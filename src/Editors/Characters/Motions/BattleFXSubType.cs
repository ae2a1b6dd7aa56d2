using System.ComponentModel;

namespace RTE.CharacterEditor;

/// <summary>
/// Groups of effects in an animation, such as those of the attacker, those of the target and projectiles. The editor can show one group or all.
/// </summary>
public enum BattleFXSubType
{
    [Description("全部")] All,
    [Description("一般")] General,
    [Description("攻擊")] Attack,
    [Description("受擊")] Hurt,
    [Description("飛行物")] Bullet,
}
