/*
 * Adds static methods to ButtonFunctionTools that open the news, the mailbox, and dialogs
 * confirming a new login or the website.
 */
using Kelto.MainScene;

namespace Kelto;

/// <summary>Where one gets without leaving the place.</summary>
public static class ShortcutWays
{
    extension(ButtonFunctionTools)
    {
        public static void OpenAnnouncementUI() => MainManager.GetInstance()!.topMainUIControl.ForceOpenNormalNewsUI(null);

        // This is Kelto's own ShortcutSceneManager, because the enclosing namespace wins over the
        // imported Kelto.MainScene, which has a type of the same name.
        public static void OpenMailUI() => ShortcutSceneManager.GetInstance()!.OpenMailUI();

        public static void ConfirmRelogin()
            => SystemUI.GetInstance()?.OpenDialog2Button(Tools.GetSystemText(SystemText.Confirm), "確定要登出嗎？",
                static () => ButtonFunctionTools.TrySaveTeam(static () => UserNetwork.Relogin()));

        public static void OpenWebsite()
        {
            var address = Settings.GetText("GameCentre", "https://www.example.com/");
            SystemUI.GetInstance()?.OpenDialog2Button("外部連結開啟確認", $"即將前往【Pelwin遊戲中心】\n<{address}>\n是否確定要開啟外部連結？", () => Browser.Open(address));
        }
    }
}
