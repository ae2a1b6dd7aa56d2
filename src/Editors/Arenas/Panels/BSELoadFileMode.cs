namespace RTE.BattleSceneEditor;

/// <summary>Type of the file that the arena editor loads or creates. Nothing in the game uses it.</summary>
public enum BSELoadFileMode
{
    LoadBaseBattleScene, LoadBaseHDO, LoadCompletedHDO, LoadCompletedBattleScene, CreateBaseBattleScene, CreateCompletedHDO, CreateCompletedBattleScene, NotSet,
}
