using Kelto.MainScene;

namespace Kelto;

// Screens and dialogs that open over the current scene.
public static partial class ButtonFunctionTools
{
    /// <summary>Address of the game's website; empty if there is none.</summary>
    public static string WebsiteAddress => Settings.GetText("GameCentre");

    public static partial void OpenAnnouncementUI() => MainManager.GetInstance()!.topMainUIControl.ForceOpenNormalNewsUI(null);

    public static partial void OpenMailUI() => ShortcutSceneManager.GetInstance()!.OpenMailUI();

    public static partial void ConfirmRelogin()
        => SystemUI.GetInstance()?.OpenDialog2Button(Tools.GetSystemText(SystemText.Confirm), "確定要登出嗎？", static () => UserNetwork.Relogin());

    public static partial void OpenWebsite()
        => SystemUI.GetInstance()?.OpenDialog2Button("外部連結開啟確認", $"即將前往【Pelwin遊戲中心】\n<{WebsiteAddress}>\n是否確定要開啟外部連結？",
            static () => Dialogs.OpenWebPage(WebsiteAddress));
}
