namespace Kelto.MainScene;

/// <summary>
/// Tells the player about finished errands, open stages and free draws, as far as the options allow.
/// Each notice appears once, and only on the main screen while nothing else is open.
/// </summary>
public sealed class Notices : Component
{
    const float SecondsBetweenLooks = 30, SecondsForLine = 4;

    /// <summary>Text of a notice, and its occasion. The notice is shown again when the occasion changes.</summary>
    readonly record struct News(string Text, string Occasion);

    static readonly (string Key, Func<OptionSetting, bool> IsWanted, Func<Task<News?>> Find)[] kinds =
    [
        ("Notice_Errand", static wishes => wishes.isErrandNotice, FindErrands),
        ("Notice_Materials", static wishes => wishes.isMaterialNotice, FindMaterials),
        ("Notice_Workshop", static wishes => wishes.isForgingNotice, FindFreeDraws),
    ];

    static string Today => $"{GameDay.Of(GameTimeController.Now):yyyy-MM-dd}";

    /// <summary>True if the main screen is visible, no window is open and the secretary does not speak.</summary>
    static bool IsQuiet => MainManager.GetInstance() is { IsInitDone: true } menus && menus.IsNowShowUI(menus.mainUIControl) && !menus.topMainUIControl.IsWindowOpen
        && SystemUI.GetInstance() is { m_resourcesUIControl.IsCovered: false }
        && !LoadUI.HidesScreen && !TalkSingletonManager.Instance!.IsTalking && TutorialControlManager.Instance is not { ShowManager.m_isOn: true };

    /// <summary>Starts the notices. They continue until the player returns to the title.</summary>
    public static void Begin()
    {
        var root = GameManager.GetInstance()!.Object;
        if (root.Get<Notices>() is null) root.Add<Notices>().Watch().Forget();
    }

    async Task Watch()
    {
        for (; this != null; await WaitForNews())
        {
            if (!await WaitForQuiet()) return;
            // A new day has begun while the player was logged in: show its reward now. If the request fails, it is repeated later.
            if (User.LoginBonusNetwork.IsNewDay)
                MainManager.GetInstance()!.topMainUIControl.CheckLoginBonus(static () => MainManager.GetInstance()?.CheckMailBox(), refused: static _ => true).Forget();
            foreach (var (key, isWanted, find) in kinds)
            {
                if (!await WaitForQuiet()) return;
                var wishes = ConfigTools.UserConfig!.optionSetting;
                if (wishes.isNotice && isWanted(wishes) && await find() is { } news && IsQuiet)
                    await Tell(news, $"{User.AccountNetwork.GetAccountID()}_{key}");
            }
        }
    }

    /// <summary>Waits for <see cref="SecondsBetweenLooks"/> seconds, or until a new game day begins.</summary>
    Task WaitForNews()
    {
        var (end, day) = (Clock.RealTime + SecondsBetweenLooks, GameDay.Of(GameTimeController.Now));
        return MainThread.Until(() => this == null || Clock.RealTime >= end || GameDay.Of(GameTimeController.Now) != day);
    }

    /// <summary>Waits until the main screen is visible and quiet, see <see cref="IsQuiet"/>.</summary>
    /// <returns>False if the player has returned to the title.</returns>
    async Task<bool> WaitForQuiet()
    {
        await MainThread.Until(() => this == null || IsQuiet);
        return this != null;
    }

    /// <param name="key">Setting that stores the last occasion that the player was told of.</param>
    async Task Tell(News news, string key)
    {
        if (Settings.GetText(key) == news.Occasion) return;
        Settings.Set(key, news.Occasion);
        Dialogs.OpenNotice(news.Text);
        // Close the notice early if the player opens another screen, because it would cover that screen.
        var end = Clock.UnscaledTime + SecondsForLine;
        await MainThread.Until(() => this == null || !IsQuiet || Clock.UnscaledTime > end);
        SystemUI.GetInstance()?.CloseNotice();
    }

    static async Task<News?> FindErrands()
    {
        if (await User.ErrandNetwork.GetErrandData() is not { } errands) return null;
        var done = errands.Where(static errand => errand.TimeSpan == TimeSpan.Zero).Select(static errand => errand.ID).Order().ToList();
        return done.Count == 0 ? null : new News("差使完成，大家回來了。", string.Join(',', done));
    }

    /// <summary>Returns a notice with the stages that are open today; null if there are none. The open stages change every day.</summary>
    static Task<News?> FindMaterials()
    {
        var open = StagePreset.Instance.Datas.Where(static row => row.type == StageType.Daily && StageRules.CheckStageState(row) == StageState.Opened)
            .Select(static row => MapPreset.Instance.Find(row.mapID)?.name).Distinct().ToList();
        return Task.FromResult<News?>(open.Count == 0 ? null : new News($"今天的素材關卡：\n{string.Join("、", open)}", Today));
    }

    static async Task<News?> FindFreeDraws()
    {
        if (await User.WorkshopNetwork.GetWorkshopData(refused: static _ => true) is not { } workshop) return null;
        var isAnyFree = workshop.ForgingList.Concat(workshop.SeikoList).Any(static draw => draw.freeCount > 0);
        return isAnyFree ? new News("工坊今天還有免費的一次。", Today) : null;
    }
}
