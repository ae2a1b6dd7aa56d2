namespace Kelto;

// Messages for the player during a battle.
public sealed partial class BattleManager
{
    /// <summary>Asks whether the player wants to leave the battle and lose the items found in it.</summary>
    public static void ExitBattleSceneMsg()
        => SystemUI.GetInstance()?.OpenDialog2Button("提醒", "是否放棄戰鬥？將遺失目前得到的道具。", static () => GameManager.GetInstance()!.ExitBattleScene!(false));

    public static void FunctionCloseMsg() => SystemUI.GetInstance()?.OpenDialog1Button("系統訊息", "此功能尚未開啟");
}
