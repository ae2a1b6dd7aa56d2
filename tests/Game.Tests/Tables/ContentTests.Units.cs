/*
 * Checks units, their skills, the effects of those skills and the costs of growth. Active and
 * passive skills are different tables with a common base type, so CheckSkill holds the rules for
 * both, and CheckSkills adds those for the effects of active ones. Each method goes through whole
 * tables and notes faults for the row at hand.
 */
using Kelto.BattleScene;

namespace Kelto.Tests;

public sealed partial class ContentTests
{
    void CheckUnits()
    {
        Each(SabrelPreset.Instance, unit =>
        {
            Check(ReformPreset.Instance.GetReformPresetsBySBPresetID(unit.ID).Count > 0, "has no reforms");
            // One line for each of the three scenes is enough; a unit without one would stay
            // silent there.
            foreach (var scene in (TalkLineScene[])[TalkLineScene.Main, TalkLineScene.Get, TalkLineScene.Battle])
                Check(Array.Exists(TalkLinePreset.Instance.Datas, line => line.characterPresetID == unit.ID && line.scene == scene), $"says nothing at {scene}");
        });
    }

    void CheckSkills()
    {
        Each(ActiveSkillPreset.Instance, skill =>
        {
            CheckSkill(skill);
            // The table spreads the effects over numbered columns, in two groups of four. Listing
            // them as tuples lets one loop check them all, so a new column must be added here to
            // be checked.
            foreach (var (target, chance, effects) in ((string, string, int[])[])
                [
                    (skill.utilityTarget_1_1, skill.utilityChance_1_1, skill.utilityIDs_1_1), (skill.utilityTarget_1_2, skill.utilityChance_1_2, skill.utilityIDs_1_2),
                    (skill.utilityTarget_1_3, skill.utilityChance_1_3, skill.utilityIDs_1_3), (skill.utilityTarget_1_4, skill.utilityChance_1_4, skill.utilityIDs_1_4),
                    (skill.utilityTarget_2_1, skill.utilityChance_2_1, skill.utilityIDs_2_1), (skill.utilityTarget_2_2, skill.utilityChance_2_2, skill.utilityIDs_2_2),
                    (skill.utilityTarget_2_3, skill.utilityChance_2_3, skill.utilityIDs_2_3), (skill.utilityTarget_2_4, skill.utilityChance_2_4, skill.utilityIDs_2_4),
                ])
            {
                // A slot without effect IDs is unused, and its target and chance may be blank.
                if (effects.Length == 0) continue;
                One<TargetType>(target);
                Names(chance);
            }
        });
        Each(PassiveSkillPreset.Instance, skill => CheckSkill(skill));
    }

    void CheckEffects()
    {
        Each(UtilityPreset.Instance, effect =>
        {
            // The arguments are texts, and the first number in each is taken as an enemy's ID; one
            // without a number gives 0. The command is compared by name, so renaming the enum
            // member without the table would silently end this check.
            if (effect.utilityCommand == nameof(UtilityCommand.SUMMON_ENEMY))
                Rows(EnemyPreset.Instance, new[] { effect.arg_1, effect.arg_2, effect.arg_3, effect.arg_4 }.Select(summoned => Numbers(summoned).FirstOrDefault()));
        });
    }

    void CheckSkill<T>(SkillPreset<T> skill) where T : SkillPreset<T>, new()
    {
        // The tip is built both without and with a color, as each way produces its own text.
        Names(skill.name, skill.TipAfterArgumentsReplaced(), skill.TipAfterArgumentsReplaced("red"));
        // A levelUp of 0 needs no requirement; any other value must name one.
        Check(skill.levelUp == 0 || skill.levelUpRequirementID != 0, "can rise for nothing");
    }

    void CheckGrowth()
    {
        Each(SkillLevelUpRequirementPreset.Instance, cost => Materials(cost.material, cost.quantity));
        Each(ReformPreset.Instance, reform => Materials(reform.material, reform.quantity));
        Each(ExpTypePreset.Instance, curve => Check(ExpPreset.Instance.ExpTypeData[curve.ExpType].Count > 0, "has no levels"));
    }
}
