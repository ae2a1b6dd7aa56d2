/*
 * Maps names to scripted visits of the title screen, which reach their state by tapping objects in
 * the given order.
 */
using Kelto;

namespace Launcher;

sealed class LoginScripts : UiScripts
{
    protected override Dictionary<string, Func<Visitor, Task>> Scripts => new()
    {
        ["login"] = visitor => OnTitle(visitor),
        ["login-menu"] = visitor => OnTitle(visitor, "m_openButtonGroup"),
        ["login-damaged"] = async visitor =>
        {
            await OnTitle(visitor);
            // The file is overwritten before the tap because StartLogin reads the account
            // configuration anew on each login.
            File.WriteAllText(User.AccountNetwork.AccountConfigPath, "?");
            await visitor.Tap("m_loginButton");
        },
        ["terms"] = visitor => OnTitle(visitor, "m_loginButton"),
        ["continue-account"] = visitor => OnTitle(visitor, "m_openButtonGroup", "m_accountButton"),
        ["replace-account"] = async visitor =>
        {
            await OnTitle(visitor);
            // The account is set before the taps so that ExplainReplacement has one to warn about
            // in the Google confirmation.
            User.AccountNetwork.SetAccount(new Kelto.Networking.Account { ID = 123456789 }, "123456789");
            await visitor.Tap("m_openButtonGroup", "m_accountButton", "m_continueAccountUIGoogleBtn");
        },
        ["continuation-code"] = visitor => OnTitle(visitor, "m_openButtonGroup", "m_accountButton", "m_continueAccountUIContinuationCodeBtn"),
    };
}
