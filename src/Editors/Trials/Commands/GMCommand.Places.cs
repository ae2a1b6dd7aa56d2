/*
 * Supplies commands that open or adjust screens outside battle, and commands that drive tutorials.
 * Entries that change the screen call TakeLeave first, which checks the login and ends a running
 * story, and open the new screen only if it returns true. Tutorial entries are mostly built by
 * Lesson, which adds the login check and hands over the tutorial manager. The health command for
 * lessons reuses SetAllEnemyHp from the battle commands.
 */
using Kelto.DormScene;
using Kelto.MainScene;
using Kelto.ShopScene;

namespace Kelto.Editors;

// Commands for other screens and for tutorials.
public sealed partial class GMCommand
{
    const int TestShop = 5;

    Entry[] OtherTests =>
    [
        new(2, "Set MainScene CharacterCG", "設置主畫面CG", "", static id =>
        {
            // Needs an argument and a main screen that has finished loading. The change runs on
            // without being awaited.
            if (id != "" && MainManager.GetInstance() is { IsInitDone: true } menus)
                menus.mainUIControl.SetMainSceneCharacterCG(Parser.ToInt(id)).Forget();
            return null;
        }),
        new(2, "DormNightEffect", "宿舍日夜變化", "", static _ => DormNightEffectSwitch() ? "已切換宿舍日夜效果" : "當前不在宿舍場景"),
        new(2, "Skip Workshop Animation", "關閉工坊動畫", "Skip Workshop Animation@", static _ =>
        {
            if (WorkshopUIControl.GetInstance() is not { } workshop) return null;
            workshop.m_skipAnimation = true;
            return "跳過工坊動畫";
        }),
        new(2, "Add Time Login Bonus Purchase", "補簽加時間", "Add Time Login Bonus Purchase@DDhhmm", AddTime),
        new(2, "Set Battle Pass ID", "設定通行證檔期", "Set Battle Pass ID@", static text =>
        {
            // && binds tighter than ||, so 0 is accepted without a lookup and any other number
            // must be found in PassTypePreset. Text that is no number is refused first, before id
            // is used.
            if (!int.TryParse(text, out var id) || id != 0 && PassTypePreset.Instance.Find(id) is null || SpecialOfferUIControl.GetInstance() is not { } offers)
                return null;
            offers.GM_SetPassID(id);
            return $"通行證檔期變更為 {id}";
        }),
        new(2, "Enter Dorm", "進入宿舍", "Enter Dorm@", static _ =>
        {
            if (!TakeLeave()) return null;
            // Not awaited, as a command must return its message at once. The message can therefore
            // appear while the team is still being sent.
            EnterDorm().Forget();
            return "進入宿舍";
        }),
        new(2, "Enter Illustration", "進入圖鑑", "Enter Illustration@", static _ =>
        {
            if (!TakeLeave()) return null;
            ButtonFunctionTools.OpenIllustrationUI();
            return "進入圖鑑";
        }),
        new(2, "Unmute Voice", "開啟語音", "Unmute Voice@", static _ =>
        {
            AudioController.m_allowVoice = true;
            return "開啟語音";
        }),
        new(2, "Open Test Shop", "開啟測試道具商店", "Open Test Shop@", static _ =>
        {
            if (!TakeLeave()) return null;
            // The flag is set before the shop is opened, so that it already holds when the shop
            // reads it.
            MainShopUIControl.m_allowTestShop = true;
            ButtonFunctionTools.OpenShopUI(TestShop, null);
            return "開啟測試商店";
        }),
        new(2, "Show Addressable Log", "啟用Addressable Log", "", static _ =>
        {
            AddressableTools.m_showLog = true;
            return "啟用AddressableLog";
        }),
    ];

    Entry[] LessonTests =>
    [
        Lesson("Play Tutorial", "播放新手教學", "播放新手教學", static _ => TutorialTools.PlayTutorial()),
        Lesson("Play First Times", "第一次進入介面", "第一次進入介面", static _ => TutorialTools.PlayFirstTimes()),
        Lesson("Skip Tutorial", "跳過新手教學", "已跳過新手教學", static _ => TutorialTools.SkipTutorial()),
        Lesson("Enemy Hp 1", "1-2、1-3敵人HP直落1", "1-2、1-3敵人HP直落1", lessons =>
        {
            // Lowers the health now and also leaves the same action in GmSetHp for the tutorial to
            // call later. Outside a battle SetAllEnemyHp returns false and changes nothing. "Enemy
            // Hp Normal" removes the stored action but does not give back health already taken.
            SetAllEnemyHp(1);
            lessons.JustStartedControl.GmSetHp = () => SetAllEnemyHp(1);
        }),
        Lesson("Enemy Hp Normal", "敵人HP正常", "敵人HP正常", static lessons => lessons.JustStartedControl.GmSetHp = null),
        new(4, "Tutorial Counter Attack", "Tutorial反擊", "Tutorial Counter Attack", _ =>
        {
            // Built without Lesson because it depends on a running battle and not on the tutorial
            // manager.
            if (!IsFighting(out var battle)) return null;
            var overrides = battle.Fight.Overrides;
            overrides.GMCounter(true, 100, false);
            overrides.GMTutorialCounterAttack(true);
            overrides.GMMiss(false, false);
            overrides.GMCritical(false, false);
            return "打開新手教學反擊";
        }),
        Lesson("Grant All Access", "開放所有功能", "已解鎖所有功能", static _ => TutorialTools.GrantAllAccess()),
    ];

    /// <summary>Prepares to leave the current screen: ends a running story. Returns false if the player has not logged in yet.</summary>
    static bool TakeLeave()
    {
        // The account is checked first, so the scene is only looked at when a player is logged in.
        // An empty scene name counts as not yet in the game, just like the login scene.
        if (User?.AccountNetwork.Account is null || GameManager.GetInstance()!.m_nowScene is "" or "LoginScene") return false;
        // Comes after the check, so a refused command leaves a running story alone.
        TalkSingletonManager.Instance?.AbortPlot();
        return true;
    }

    static bool DormNightEffectSwitch()
    {
        if (DormManager.GetInstance() is not { } dorm) return false;
        dorm.baseUI.SwitchNightEffect();
        return true;
    }

    /// <param name="text">Days, hours and minutes with two digits each: "011230" is 1 day, 12 hours and 30 minutes.</param>
    static string? AddTime(string text)
    {
        // A wrong length gets its own message instead of null, so the tester sees that the format
        // was the problem and not the keyword.
        if (text.Length != 6) return "[加上時間] 格式錯誤";
        if (SpecialOfferUIControl.GetInstance() is not { } offers) return null;
        // The parts are not limited to clock values, because TimeSpan carries them over: "000090"
        // adds 1 hour and 30 minutes, while the message still says 90 minutes.
        var (days, hours, minutes) = (Parser.ToInt(text[..2]), Parser.ToInt(text[2..4]), Parser.ToInt(text[4..]));
        offers.GM_AddTime_LoginBonusPurchase(new TimeSpan(days, hours, minutes, 0));
        return $"補簽加時間{days}天{hours}時{minutes}分";
    }

    /// <summary>Opens the dormitory. If the team screen is open, its changes are sent to the server before.</summary>
    static async Task EnterDorm()
    {
        var menus = MainManager.GetInstance();
        // If there is no main screen, the comparison with true fails and the dormitory opens
        // without saving. If the team screen is open and sending fails, the method stops here and
        // the player stays. User is present because TakeLeave has already required an account.
        if (menus?.IsNowShowUI(menus.teamUIControl) == true && !await LoadUI.Cover(static () => User!.TeamNetwork.SendModifyTeam())) return;
        ButtonFunctionTools.OpenDormScene();
        AudioController.Instance?.StopAllVoice();
    }

    /// <summary>Returns a command for tutorials. It only works after the login.</summary>
    static Entry Lesson(string keyword, string caption, string answer, Action<TutorialControlManager> run) => new(4, keyword, caption, keyword, _ =>
    {
        // Checked at each press and not when the list is built, since the login and the tutorial
        // manager can come later than the panel.
        if (User?.AccountNetwork.Account is null || TutorialControlManager.Instance is not { } lessons) return null;
        run(lessons);
        return answer;
    });
}
