namespace RTE.BattleSceneEditor;

/// <summary>What is being opened or made.</summary>
public enum BSELoadFileMode
{
    LoadBaseBattleScene, LoadBaseHDO, LoadCompletedHDO, LoadCompletedBattleScene, CreateBaseBattleScene, CreateCompletedHDO, CreateCompletedBattleScene, NotSet,
}
