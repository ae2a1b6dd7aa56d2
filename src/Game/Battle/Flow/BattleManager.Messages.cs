namespace Kelto;

// What can be said to the player in a battle.
public sealed partial class BattleManager
{
    /// <summary>Asks whether she wants to leave as if the battle had never been.</summary>
    public static void ExitBattleSceneMsg()
        => SystemUI.GetInstance()?.OpenDialog2Button("提醒", "是否放棄戰鬥？將遺失目前得到的道具。", static () => GameManager.GetInstance()!.ExitBattleScene!(false));

    public static void FunctionCloseMsg() => SystemUI.GetInstance()?.OpenDialog1Button("系統訊息", "此功能尚未開啟");
}
