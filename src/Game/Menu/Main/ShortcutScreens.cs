using Kelto.MainScene;

namespace Kelto;

// Screens and dialogs that open over the current scene.
public static partial class ButtonFunctionTools
{
    public static partial void OpenAnnouncementUI() => MainManager.GetInstance()!.topMainUIControl.ForceOpenNormalNewsUI(null);

    public static partial void OpenMailUI() => ShortcutSceneManager.GetInstance()!.OpenMailUI();

    public static partial void ConfirmRelogin()
        => SystemUI.GetInstance()?.OpenDialog2Button(Tools.GetSystemText(SystemText.Confirm), "確定要登出嗎？", static () => UserNetwork.Relogin());

    public static partial void OpenWebsite()
    {
        var address = Settings.GetText("GameCentre", "https://www.example.com/");
        SystemUI.GetInstance()?.OpenDialog2Button("外部連結開啟確認", $"即將前往【Pelwin遊戲中心】\n<{address}>\n是否確定要開啟外部連結？", () => Dialogs.OpenWebPage(address));
    }
}
