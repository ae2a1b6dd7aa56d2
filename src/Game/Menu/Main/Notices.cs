namespace Kelto.MainScene;

/// <summary>
/// Tells the player about finished errands, open stages and free workshop draws, unless the player has switched these notices off. Each notice appears once,
/// and only on the main screen while nothing else is open.
/// </summary>
public sealed class Notices : Component
{
    const float SecondsBetweenChecks = 30, DisplaySeconds = 4;

    /// <summary>
    /// Text of a notice, and its occasion, such as the date or the IDs of finished errands. A notice is shown again only when its occasion has changed.
    /// </summary>
    readonly record struct Notice(string Text, string Occasion);

    static readonly (string Key, Func<OptionSetting, bool> IsWanted, Func<Task<Notice?>> Find)[] kinds =
    [
        ("Notice_Errand", static options => options.isErrandNotice, FindErrands),
        ("Notice_Materials", static options => options.isMaterialNotice, FindMaterials),
        ("Notice_Workshop", static options => options.isForgingNotice, FindFreeDraws),
    ];

    static string Today => $"{GameDay.Of(GameTimeController.Now):yyyy-MM-dd}";

    /// <summary>True if the main screen is visible, no window is open and the secretary does not speak.</summary>
    static bool IsQuiet => MainManager.GetInstance() is { IsInitDone: true } menus && menus.IsNowShowUI(menus.mainUIControl) && !menus.topMainUIControl.IsWindowOpen
        && SystemUI.GetInstance() is { m_resourcesUIControl.HasHider: false }
        && !LoadUI.HidesScreen && !TalkSingletonManager.Instance!.IsTalking && TutorialControlManager.Instance is not { ShowManager.m_isOn: true };

    /// <summary>Starts the notices. They continue until the player returns to the title.</summary>
    public static void Begin()
    {
        var root = GameManager.GetInstance()!.Object;
        if (root.Get<Notices>() is null) root.Add<Notices>().Watch().Forget();
    }

    async Task Watch()
    {
        for (; !IsDestroyed; await WaitForNextCheck())
        {
            if (!await WaitForQuiet()) return;
            // A new day has begun while the player was logged in: show its reward now. If the request fails, it is repeated later.
            if (User.LoginBonusNetwork.IsNewDay)
                MainManager.GetInstance()!.topMainUIControl.CheckLoginBonus(static () => MainManager.GetInstance()?.CheckMailBox(), handleError: static _ => true).Forget();
            foreach (var (key, isWanted, find) in kinds)
            {
                if (!await WaitForQuiet()) return;
                var options = ConfigTools.UserConfig!.optionSetting;
                if (options.isNotice && isWanted(options) && await find() is { } news && IsQuiet)
                    await ShowNotice(news, $"{User.AccountNetwork.GetAccountID()}_{key}");
            }
        }
    }

    /// <summary>Waits for <see cref="SecondsBetweenChecks"/> seconds, or until a new game day begins.</summary>
    Task WaitForNextCheck()
    {
        var (end, day) = (Clock.RealTime + SecondsBetweenChecks, GameDay.Of(GameTimeController.Now));
        return MainThread.Until(() => IsDestroyed || Clock.RealTime >= end || GameDay.Of(GameTimeController.Now) != day);
    }

    /// <summary>Waits until the main screen is visible and quiet, see <see cref="IsQuiet"/>.</summary>
    /// <returns>False if the player has returned to the title.</returns>
    async Task<bool> WaitForQuiet()
    {
        await MainThread.Until(() => IsDestroyed || IsQuiet);
        return !IsDestroyed;
    }

    /// <summary>Shows a notice, unless the player has already seen it for the same occasion.</summary>
    /// <param name="key">Setting that stores the occasion of the last notice of this kind.</param>
    async Task ShowNotice(Notice notice, string key)
    {
        if (Settings.GetText(key) == notice.Occasion) return;
        Settings.Set(key, notice.Occasion);
        Dialogs.OpenNotice(notice.Text);
        // Close the notice early if the player opens another screen, because it would cover that screen.
        var end = Clock.UnscaledTime + DisplaySeconds;
        await MainThread.Until(() => IsDestroyed || !IsQuiet || Clock.UnscaledTime > end);
        SystemUI.GetInstance()?.CloseNotice();
    }

    static async Task<Notice?> FindErrands()
    {
        if (await User.ErrandNetwork.GetErrandData() is not { } errands) return null;
        var done = errands.Where(static errand => errand.TimeSpan == TimeSpan.Zero).Select(static errand => errand.ID).Order().ToList();
        return done.Count == 0 ? null : new Notice("差使完成，大家回來了。", string.Join(',', done));
    }

    /// <summary>Returns a notice with the stages that are open today; null if there are none. The open stages change every day.</summary>
    static Task<Notice?> FindMaterials()
    {
        var open = StagePreset.Instance.Datas.Where(static row => row.type == StageType.Daily && StageRules.CheckStageState(row) == StageState.Opened)
            .Select(static row => MapPreset.Instance.Find(row.mapID)?.name).Distinct().ToList();
        return Task.FromResult<Notice?>(open.Count == 0 ? null : new Notice($"今天的素材關卡：\n{string.Join("、", open)}", Today));
    }

    static async Task<Notice?> FindFreeDraws()
    {
        if (await User.WorkshopNetwork.GetWorkshopData(handleError: static _ => true) is not { } workshop) return null;
        var isAnyFree = workshop.ForgingList.Concat(workshop.SeikoList).Any(static draw => draw.freeCount > 0);
        return isAnyFree ? new Notice("工坊今天還有免費的一次。", Today) : null;
    }
}
