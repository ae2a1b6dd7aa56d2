namespace Kelto.MainScene;

/// <summary>
/// Tells the player what has come up while she was busy, as far as she wants to hear of it: a line at a time, each once, and only where nothing
/// else wants her attention.
/// </summary>
public sealed class Notices : Component
{
    const float SecondsBetweenLooks = 30, SecondsForLine = 4;

    /// <summary>What there is to tell, and the occasion, which is new when it is to be told again.</summary>
    readonly record struct News(string Text, string Occasion);

    static readonly (string Key, Func<OptionSetting, bool> IsWanted, Func<Task<News?>> Find)[] kinds =
    [
        ("Notice_Errand", static wishes => wishes.isErrandNotice, FindErrands),
        ("Notice_Materials", static wishes => wishes.isMaterialNotice, FindMaterials),
        ("Notice_Workshop", static wishes => wishes.isForgingNotice, FindFreeDraws),
    ];

    static string Today => $"{GameDay.Of(GameTimeController.Now):yyyy-MM-dd}";

    /// <summary>Nobody speaks, and no window is open.</summary>
    static bool IsQuiet => MainManager.GetInstance() is { IsInitDone: true } menus && menus.IsNowShowUI(menus.mainUIControl) && !menus.topMainUIControl.IsWindowOpen
        && SystemUI.GetInstance() is { m_resourcesUIControl.IsCovered: false }
        && !LoadUI.HidesScreen && !TalkSingletonManager.Instance!.IsTalking && TutorialControlManager.Instance is not { ShowManager.m_isOn: true };

    /// <summary>From now on, until the player goes back to the title.</summary>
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
            // Whoever stays for another day need not go back to the title for its gift. Without a connection, it comes later.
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

    /// <summary>A new day has some at once: whoever is home only for a moment gets its gift, too.</summary>
    Task WaitForNews()
    {
        var (end, day) = (Clock.RealTime + SecondsBetweenLooks, GameDay.Of(GameTimeController.Now));
        return MainThread.Until(() => this == null || Clock.RealTime >= end || GameDay.Of(GameTimeController.Now) != day);
    }

    /// <returns>False where the player has gone back to the title instead.</returns>
    async Task<bool> WaitForQuiet()
    {
        await MainThread.Until(() => this == null || IsQuiet);
        return this != null;
    }

    /// <param name="key">Under which it is remembered that she knows.</param>
    async Task Tell(News news, string key)
    {
        if (Settings.GetText(key) == news.Occasion) return;
        Settings.Set(key, news.Occasion);
        Dialogs.OpenNotice(news.Text);
        // Elsewhere it would lie over what she has gone for.
        var end = Clock.UnscaledTime + SecondsForLine;
        await MainThread.Until(() => this == null || !IsQuiet || Clock.UnscaledTime > end);
        SystemUI.GetInstance()?.CloseNotice();
    }

    static async Task<News?> FindErrands()
    {
        if (await User.ErrandNetwork.GetErrandData() is not { } errands) return null;
        var done = errands.Where(static errand => errand.TimeSpan == TimeSpan.Zero).Select(static errand => errand.ID).Order().ToList();
        return done.Count == 0 ? null : new News("差事完成，大家回來了。", string.Join(',', done));
    }

    /// <summary>Which of them are open changes with the day.</summary>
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
