namespace RTE.BattleSceneEditor;

/// <summary>Types of objects and files in the arena editor.</summary>
public enum BattleFieldModel
{
    SceneObject = 1,
    Decoration,
    HeightDiffObject,
    GroundObject,
    Effect,
    BaseHDO,
    BaseBattleScene,
    CompletedHDO,
    CompletedBattleScene,
}
