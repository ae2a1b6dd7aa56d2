using Kelto.BattleScene;

namespace Kelto;

/// <summary>A cheer: a skill that belongs to the player's team instead of a unit. It casts effects on one unit.</summary>
public sealed class CheerUpSkill(CheerUpSkillPreset row)
{
    readonly Utility[] utilities = UtilityFactory.CreateUtilities(row.utilityIDs, 0);

    public CheerUpSkillPreset Preset => row;

    public FactionLimitation TargetFunction { get; } = Parser.ToEnum(row.targetFaction, FactionLimitation.Friend);

    public void RunUtility(Character unit) => Array.ForEach(utilities, effect => effect.Cast(unit, false));
}
