namespace Kelto.BattleScene;

/// <summary>A skill that casts its effects on its owner at the start of each wave.</summary>
public sealed class PassiveSkill(PassiveSkillPreset row, Character owner)
{
    readonly Utility[] utilities = UtilityFactory.CreateUtilities(row.utilityIDs, owner.BattleID, UtilitySourceType.PassiveSkill);

    public PassiveSkillPreset Preset => row;

    public int ID => row.ID;

    public string Name => row.name;

    public string Tip => row.tip;

    public void RunUtility() => Array.ForEach(utilities, effect => effect.Cast(owner, false));
}
