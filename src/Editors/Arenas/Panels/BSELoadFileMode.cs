namespace RTE.BattleSceneEditor;

/// <summary>Type of the file that the arena editor loads or creates.</summary>
public enum BSELoadFileMode
{
    LoadBaseBattleScene, LoadBaseHDO, LoadCompletedHDO, LoadCompletedBattleScene, CreateBaseBattleScene, CreateCompletedHDO, CreateCompletedBattleScene, NotSet,
}
