namespace RTE.BattleSceneEditor;

/// <summary>The kinds of things that the arena editor handles.</summary>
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
