using Kelto.BattleScene;

namespace Kelto.Tests;

public sealed partial class ContentTests
{
    void CheckUnits()
    {
        Each(SabrelPreset.Instance, unit =>
        {
            Names(unit.name);
            Sprites(unit.cg, unit.battle_SImage, unit.battle_BImage, unit.SpaIcon, unit.armoryIcon, unit.formationIcon,
                unit.home, unit.formationCutInIcon, unit.smallIcon, unit.skin_BImage, unit.skin_SImage);
            Rows(ActiveSkillPreset.Instance, unit.normalAttack, unit.weaponSkill, unit.ultimateSkill);
            Rows(PassiveSkillPreset.Instance, unit.passiveSkill);
            Rows(UtilityPreset.Instance, [.. unit.friendFormationUtilityIDs, .. unit.enemyFormationUtilityIDs]);
            Rows(SubtypePreset.Instance, [.. unit.favoriteGifts, .. unit.dislikedGifts]);
            Rows(ItemsPreset.Instance, unit.SoulStone);
            Rows(SoulStonePreset.Instance, unit.SoulStone);
            Rows(DismantlingPreset.Instance, unit.dismantling);
            Rows(StrengthenPreset.Instance, unit.strengthen);
            Rows(ExpTypePreset.Instance, unit.expType);
            Rows(RepairMaterialPreset.Instance, unit.repairMaterialType);
            Rows(AIStateGroupPreset.Instance, unit.aiStateGroup);
            Rows(IllustrationSabrelPreset.Instance, unit.ID);
            One<CharacterType>(unit.characterType);
            One<FiveElements>(unit.fiveElements);
            One<WeaponType>(unit.weaponType);
            One<Personality>(unit.personality);
            Check(Assets.Has<SceneObject>(unit.firstTimePerformance), "comes in no way for the first time");
            Check(ReformPreset.Instance.GetReformPresetsBySBPresetID(unit.ID).Count > 0, "has no reforms");
            foreach (var scene in (TalkLineScene[])[TalkLineScene.Main, TalkLineScene.Get, TalkLineScene.Battle])
                Check(Array.Exists(TalkLinePreset.Instance.Datas, line => line.characterPresetID == unit.ID && line.scene == scene), $"says nothing at {scene}");
        });
        Each(EnemyPreset.Instance, foe =>
        {
            Names(foe.name);
            Sprites(foe.cg, foe.battle_SImage, foe.battle_BImage);
            Rows(ActiveSkillPreset.Instance, foe.normalAttack, foe.weaponSkill, foe.ultimateSkill);
            Rows(PassiveSkillPreset.Instance, foe.passiveSkill);
            Rows(AIStateGroupPreset.Instance, foe.aiStateGroup);
            One<CharacterType>(foe.characterType);
            One<FiveElements>(foe.fiveElements);
            One<WeaponType>(foe.weaponType);
            One<EnemyLevelType>(foe.enemyLevel);
        });
        Each(SkinPreset.Instance, skin =>
        {
            Rows(SabrelPreset.Instance, skin.belongsTo);
            Sprites(skin.cg, skin.battle_SImage, skin.battle_BImage, skin.armoryIcon, skin.smallIcon, skin.formationIcon, skin.formationCutInIcon, skin.skin_BImage, skin.skin_SImage);
        });
        Each(WeaponTypePreset.Instance, type => Sprites(type.icon, type.shadowIcon, type.smallIcon, type.smallShadowIcon));
        Each(IllustrationEnemyPreset.Instance, story => Rows(EnemyPreset.Instance, story.ID));
        Each(TalkLinePreset.Instance, line =>
        {
            Rows(SabrelPreset.Instance, line.characterPresetID);
            Names(line.generallines);
            Sounds(line.voice);
            Alike(line.generallines, line.voice);
        });
    }

    void CheckSkills()
    {
        Each(ActiveSkillPreset.Instance, skill =>
        {
            CheckSkill(skill);
            One<ActiveSkillType>(skill.type);
            foreach (var (target, chance, effects) in ((string, string, int[])[])
                [
                    (skill.utilityTarget_1_1, skill.utilityChance_1_1, skill.utilityIDs_1_1), (skill.utilityTarget_1_2, skill.utilityChance_1_2, skill.utilityIDs_1_2),
                    (skill.utilityTarget_1_3, skill.utilityChance_1_3, skill.utilityIDs_1_3), (skill.utilityTarget_1_4, skill.utilityChance_1_4, skill.utilityIDs_1_4),
                    (skill.utilityTarget_2_1, skill.utilityChance_2_1, skill.utilityIDs_2_1), (skill.utilityTarget_2_2, skill.utilityChance_2_2, skill.utilityIDs_2_2),
                    (skill.utilityTarget_2_3, skill.utilityChance_2_3, skill.utilityIDs_2_3), (skill.utilityTarget_2_4, skill.utilityChance_2_4, skill.utilityIDs_2_4),
                ])
            {
                Rows(UtilityPreset.Instance, effects);
                if (effects.Length == 0) continue;
                One<TargetType>(target);
                Names(chance);
            }
        });
        Each(PassiveSkillPreset.Instance, skill =>
        {
            CheckSkill(skill);
            Rows(UtilityPreset.Instance, skill.utilityIDs);
        });
        Each(CheerUpSkillPreset.Instance, skill =>
        {
            Sprites(skill.icon);
            Sounds(skill.SEName);
            Rows(UtilityPreset.Instance, skill.utilityIDs);
            One<FactionLimitation>(skill.targetFaction);
        });
        Each(FormationPreset.Instance, formation => Sprites(formation.icon, formation.cutIn, formation.prediction));
    }

    void CheckEffects()
    {
        Each(UtilityPreset.Instance, effect =>
        {
            Sprites(effect.icon);
            Sounds(effect.sound, effect.startSound, effect.endSound);
            Templates(effect.effect, effect.startEffect, effect.endEffect);
            Rows(ConditionPreset.Instance, Numbers(effect.conditions));
            Rows(UtilityPreset.Instance, [.. Numbers(effect.transferUtilityIDs_1), .. Numbers(effect.transferUtilityIDs_2)]);
            if (effect.utilityCommand == nameof(UtilityCommand.SUMMON_ENEMY))
                Rows(EnemyPreset.Instance, new[] { effect.arg_1, effect.arg_2, effect.arg_3, effect.arg_4 }.Select(summoned => Numbers(summoned).FirstOrDefault()));
            One<UtilityCommand>(effect.utilityCommand);
            Maybe<UtilityType>(effect.type);
            Maybe<UtilityState>(effect.state);
            Maybe<UtilityLimitation>(effect.limitation);
            Maybe<BuffUpdateTiming>(effect.updateTiming);
            Maybe<UtilityActiveTiming>(effect.activeTiming);
            Maybe<UtilityActiveTiming>(effect.transferTiming_1);
            Maybe<UtilityRange>(effect.transferRange_1);
            Maybe<TargetType>(effect.transferRangeTarget_1);
            foreach (var flag in effect.flag.Split(',', '&', ';')) Maybe<UtilityFlag>(flag);
        });
        Each(ConditionPreset.Instance, condition =>
        {
            One<ConditionCommand>(condition.command);
            One<ConditionTarget>(condition.target);
        });
        Each(UtilityCommandDisplayPreset.Instance, display =>
        {
            Sprites([.. display.upIcons, .. display.downIcons, .. display.statusIcons]);
            Alike(display.upIcons, display.upTexts, display.upTextColors);
            Alike(display.downIcons, display.downTexts, display.downTextColors);
            Alike(display.statusIcons, display.statusTexts, display.statusTextColors);
        });

        StateLooks states = null!;
        world.Run(async () => states = (await Assets.Load<StateLooks>("StateLooks.asset"))!);
        foreach (var (command, look) in states.looks)
        {
            row = $"StateLooks {command}";
            Sounds(look.sound);
            foreach (var name in (string[])[look.name, look.lowered])
                if (name != "") Templates($"{name}Start.prefab", $"{name}.prefab", $"{name}End.prefab");
        }
    }

    void CheckSkill<T>(SkillPreset<T> skill) where T : SkillPreset<T>, new()
    {
        Names(skill.name, skill.TipAfterArgumentsReplaced(), skill.TipAfterArgumentsReplaced("red"));
        Sprites(skill.icon.Split('/')[^1]);
        Rows(SkillLevelUpRequirementPreset.Instance, skill.levelUpRequirementID);
        Check(skill.levelUp == 0 || skill.levelUpRequirementID != 0, "can rise for nothing");
    }

    void CheckGrowth()
    {
        Each(SkillLevelUpRequirementPreset.Instance, cost => Materials(cost.material, cost.quantity));
        Each(ReformPreset.Instance, reform =>
        {
            Rows(SabrelPreset.Instance, reform.SBID);
            Materials(reform.material, reform.quantity);
            Rows(ReformContentsPreset.Instance, reform.contents);
        });
        Each(ReformContentsPreset.Instance, option =>
        {
            Names(option.name, option.tip);
            Sprites(option.icon);
            Rows(ReformContentsPreset.Instance, option.preReformID, option.excluReformID);
            Rows(PassiveSkillPreset.Instance, option.pas);
            Rows(ActiveSkillPreset.Instance, option.act);
        });
        Each(SoulStonePreset.Instance, stone =>
        {
            Rows(ItemsPreset.Instance, stone.ID);
            Rows(ReformContentsPreset.Instance, stone.skillId, stone.gSkillId);
        });
        Each(ExpTypePreset.Instance, curve =>
        {
            Sprites(curve.Icon);
            Check(ExpPreset.Instance.ExpTypeData[curve.ExpType].Count > 0, "has no levels");
        });
    }
}
