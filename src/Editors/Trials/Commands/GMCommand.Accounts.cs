/*
 * Supplies the account and login entries that the GMCommand constructor joins into the one list
 * searched by keyword. The lambdas are static and look up the game's singletons when they run, so
 * building the list needs no logged-in player. The text a lambda returns becomes the panel's
 * message, while null makes Command answer with DEFAULT_LOG.
 */
using Kelto.LoginScene;

namespace Kelto.Editors;

// Commands for accounts and login.
public sealed partial class GMCommand
{
    Entry[] AccountTests =>
    [
        new(0, "Clear Account Data", "清除帳號資料", "", static _ =>
        {
            User?.AccountNetwork.ClearAccountData();
            return "刪除帳號資料";
        }),
        new(0, "Account Detail", "查看帳號資料", "", static _ =>
        {
            User?.AccountNetwork.ShowAccountDetail();
            return "帳號詳細資料";
        }),
        new(0, "Clear PlayerPrefs Data", "Clear PlayerPrefs資料", "", static _ =>
        {
            Settings.DeleteAllBut(NetworkConfig.SettingNames);
            return null;
        }),
    ];

    /// <summary>
    /// The 3 in these entries is an index into GMTools.functionGroup and decides which tab shows
    /// their buttons.
    /// </summary>
    Entry[] ProgramTests =>
    [
        new(3, "Relogin", "Relogin", "", static _ =>
        {
            UserNetwork.Relogin();
            return "重登";
        }),
        new(3, "Login", "Login", "", static _ =>
        {
            // Title is looked up again on each press, so null ends the command before a login
            // starts.
            if (Title is not { } title) return null;
            title.StartLogin();
            return "登入";
        }),
        new(3, "FBSignIn", "FBSignIn", "", static _ =>
        {
            if (Title is not { } title) return null;
            title.LoginWithFacebook();
            return null;
        }),
        new(3, "Unauthorized Error On", "假裝認證過期", "", static _ =>
        {
            User?.NetworkManager.SetGmUnauthorizedError();
            return "開始假裝認證過期";
        }),
    ];

    /// <summary>The title screen; null if another scene is open or the game is still starting.</summary>
    static LoginUIControl? Title => GameManager.GetInstance() is { m_hasInit: true } ? LoginManager.GetInstance()?.m_loginUIControl : null;
}
