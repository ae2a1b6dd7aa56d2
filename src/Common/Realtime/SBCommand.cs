/*
 * Numbers the socket commands, which travel as the plain int CommandId of WebSocketCommand. Client
 * and server must therefore agree on each value, while member names can differ. The Description
 * texts are what SBCommandExtensions.GetDescription returns.
 */
using System.ComponentModel;

namespace Kelto.Networking;

/// <summary>Commands that client and server send over a socket. Numbers of responses start with 2 or 52, those of requests with 22 or 51.</summary>
public enum SBCommand
{
    [Description("None")] None,
    [Description("聊天-說")] ChatSay = 1,
    [Description("聊天-顯示")] ChatDisplay = 2,
    [Description("聊天-離開")] ChatLeave = 3,

    [Description("Room-加入User")] Room_AddUser = 101,
    [Description("Room-User連線")] Room_UserOnline = 102,
    [Description("Room-User斷線")] Room_UserOffline = 103,
    [Description("Room-移除User")] Room_RemoveUser = 104,
    [Description("Room-房間訊息")] Room_RoomMessage = 201,

    /// <summary>
    /// A request despite its 12 prefix; BattleStart does not follow the offset of 100 that the
    /// other battle pairs have.
    /// </summary>
    [Description("請求-要求戰鬥開始")] AskBattleStart = 1201,
    [Description("戰鬥-開始戰鬥")] BattleStart = 2101,
    [Description("戰鬥-Server回傳角色的攻擊對象及落地點與之後的所有效果執行")] UpdateClickFallData = 2102,
    [Description("戰鬥-Server回傳角色預約必殺技")] ReserveUltimateSkill = 2103,
    [Description("戰鬥-Server回傳確認角色跳過該回合")] PassStandby = 2104,
    [Description("戰鬥-Server回傳角色使用必殺技")] UseUltimateSkill = 2105,
    [Description("戰鬥-Server告訴雙方都準備好了")] EveryoneIsReady = 2106,
    [Description("戰鬥-執行應援技能")] CheerUpSkillResponse = 2107,
    /// <summary>
    /// From here to 2207, the matching response is the number minus 100: 2202 is answered by 2102,
    /// and 2207 by 2107.
    /// </summary>
    [Description("戰鬥-檢查玩家操作角色的攻擊及落地是否合法")] CheckAttackFallData = 2202,
    [Description("戰鬥-Client請求角色預約必殺技")] CheckReserveUltimateSkill = 2203,
    [Description("戰鬥-Client請求角色跳過該回合")] CheckPassStandby = 2204,
    [Description("戰鬥-Client請求角色使用必殺技")] CheckUseUltimateSkill = 2205,
    [Description("戰鬥-檢查Client已演出完畢")] CheckPlayerIsReady = 2206,
    [Description("戰鬥-檢查應援技能是否合法")] CheckCheerUpSkill = 2207,
    [Description("戰鬥-進入戰鬥Loading進度條")] LoadingProgress = 3000,
    /// <summary>
    /// This pair keeps the offset of 100 but not the prefixes: 3200 is the request, 3100 its
    /// response.
    /// </summary>
    [Description("戰鬥-GM指令回覆Client")] GMCommandResponse = 3100,
    [Description("戰鬥-Client請求使用GM指令")] GMCommandRequest = 3200,

    [Description("退出公會")] LeaveGuild = 4201,

    [Description("聊天-client傳送世界聊天訊息")] GlobalChat_Say = 5101,
    [Description("聊天-server推播世界聊天訊息")] GlobalChat_PushSay = 5201,
}
