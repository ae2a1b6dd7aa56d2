/*
 * Turns a chosen number of runs into one request to the server and then shows what they earned.
 * OpenUI puts tickets, passes and fatigue into a new QuickBattlePlan, the ticket buttons change
 * that plan, and UpdateQuickBattleUI draws it. Begin checks the team through StageUIControl before
 * Sweep sends the request and Show fills the second page. isDone records which page is up: it
 * decides whether closing also leaves the map and whether a resource update may rebuild the plan.
 */
using Kelto.Networking;

namespace Kelto.MainScene;

/// <summary>
/// Window for sweeping a stage, which means winning it again without a battle. The first page selects the number of runs, the second shows the rewards.
/// </summary>
public sealed class QuickBattleUI : Component
{
    const int Ticket = ConstData.SWEEP_TICKET_ITEM_ID;
    const float SlideSeconds = 0.4f, FadeSeconds = 0.3f, CountSeconds = 1.5f, SlideDistance = 300;

    static readonly Color missingColor = new(0.8f, 0.2f, 0.16f);

    [Authored] public Text title = null!;
    [Authored] public Button closeButton = null!, m_startQuickBattle = null!, doneButton = null!;
    [Authored] public RectTransform m_beforeQuickBattleUI = null!, m_afterQuickBattleUI = null!;

    [Authored] public CharacterSlot[] m_Slot = null!;
    [Authored] public Text m_teamIndexText = null!, m_teamPowerText = null!, m_condition_teamPower = null!, m_condition_fatigue = null!;
    [Authored] public Text m_ticketAmount = null!, m_ticketNextAmount = null!, m_ticketToUse = null!;
    [Authored] public Button m_ticketToUse_plus = null!, m_ticketToUse_minus = null!, m_ticketToUse_max = null!, m_ticketToUse_min = null!;

    [Authored] public QuickGain[] gains = null!;
    [Authored] public Button m_coinButton = null!;
    [Authored] public Text m_coinText = null!;
    [Authored] public IconUI dropIcon = null!;

    StageUIControl stage = null!;
    /// <summary>
    /// Set by OpenUI after its checks and replaced each time, so reopening the window resets the
    /// count to 1.
    /// </summary>
    QuickBattlePlan plan = null!;
    Rows<IconUI>? drops;
    Tween? m_coinTween;
    Color normalColor;
    bool isDone;

    /// <summary>
    /// The order must match the fatigue array in the plan, because IsTooTired takes a position in
    /// that array.
    /// </summary>
    Sabrel[] Fighters => [.. stage.Fighters];

    public void Initialize(StageUIControl control)
    {
        stage = control;
        // Saved before UpdateQuickBattleUI can replace it with missingColor.
        normalColor = m_ticketNextAmount.Color;
        drops = new Rows<IconUI>(dropIcon);
        closeButton.Clicked = doneButton.Clicked = CloseOrReturn;
        m_ticketToUse_plus.Clicked = OnSetTicketToUsePlus;
        m_ticketToUse_minus.Clicked = () => Change(static plan => plan.Remove());
        m_ticketToUse_max.Clicked = () => Change(static plan => plan.SetMax());
        m_ticketToUse_min.Clicked = () => Change(static plan => plan.SetMin());
        m_startQuickBattle.Clicked = Begin;
        var coin = CurrencyPreset.Instance.Find((int)Currency.Coin)!;
        // Keeps the tickets current while the first page is open; the new plan starts again at a
        // count of 1. On the reward page this must not run, as OpenUI would switch back to the
        // first page.
        User.UserNetworkEvent.ResourcesUpdate.Register(() =>
        {
            if (Object.ActiveInHierarchy && !isDone) OpenUI();
        }, this);
        m_coinButton.Clicked = () => stage.stageUIView.m_TipUI.OpenTip(m_coinButton.Rect, coin.name, coin.instruction);
    }

    public void OpenUI()
    {
        if (stage.m_stageTeamLog is not { } log) return;
        if (!stage.Members.Any())
        {
            Dialogs.OpenDialogMini(Tools.GetSystemText(SystemText.TeamNoMember));
            return;
        }
        Tools.UpdateFatigue([.. stage.Members]);
        // Without fighters the plan would divide by zero and take the maximum of an empty array.
        // PreBattleCheck_Fatigue always refuses in this case, so it is called only for its dialog.
        if (Fighters.Length == 0)
        {
            stage.PreBattleCheck_Fatigue("掃蕩");
            return;
        }
        var row = stage.m_stagePreset;
        var passes = StageRules.StageOf(row) is { } passed ? StageRules.CountPassesLeft(row, passed, StageRules.GetExtraPassCount(row)) : 0;
        // The fighters share BestFatigue equally: 30 adds 10 per run to each of three, but 15 if
        // one of them is badly wounded and stays out.
        plan = new QuickBattlePlan(User.ItemNetwork.GetItemQuantity(Ticket), passes, log.BestFatigue, Array.ConvertAll(Fighters, static unit => unit.Fatigue));
        m_teamIndexText.Value = TeamNames.Get(stage.m_currentTeamIndex);
        m_teamPowerText.Value = $"{Tools.GetSystemText(SystemText.CombatValue)}: {stage.m_teamCombatValue}";
        m_condition_teamPower.Value = $"{log.BestPower}";
        foreach (var (slot, card) in m_Slot.Index())
        {
            card.Init(User.SabrelNetwork.SabrelDict.GetValueOrDefault(stage.m_team[slot])).Forget();
            card.SetUseState(null);
        }
        title.Value = Tools.GetSystemText(SystemText.QuickBattle);
        ShowPage(isDone: false, seconds: 0);
        Object.ActiveSelf = true;
        UpdateQuickBattleUI();
    }

    public void CloseUI()
    {
        m_coinTween?.Stop();
        Object.ActiveSelf = false;
    }

    /// <summary>Closes the window. If the player has already won the stage in this window, also returns to the map.</summary>
    void CloseOrReturn()
    {
        CloseUI();
        if (isDone) ButtonFunctionTools.LeaveMap();
    }

    void OnSetTicketToUsePlus()
    {
        switch (plan.Add())
        {
            case QuickBattleLimit.Passes: Dialogs.OpenDialogMini("掃蕩次數已達上限"); break;
            case QuickBattleLimit.Tickets: Dialogs.OpenDialogMini("無法增加，掃蕩券不足"); break;
            case QuickBattleLimit.Fatigue:
                // With 10 fatigue per run and a count of 3, a member who is 20 below MostFatigue
                // is listed, because a fourth run would start 10 above the limit.
                var tired = Fighters.Where((_, member) => plan.IsTooTired(member));
                stage.AskToDoQuickSpa("無法增加", $"{StageUIControl.FormatNames(tired)}\n\n上述角色疲勞值過高，無法增加掃蕩次數，是否進行養劍？");
                break;
            default: UpdateQuickBattleUI(); break;
        }
    }

    /// <summary>
    /// For changes that cannot be refused, because the plan keeps them in range: with 5 passes, 3
    /// tickets and fatigue for 4 runs, the maximum button selects 3.
    /// </summary>
    void Change(Action<QuickBattlePlan> change)
    {
        change(plan);
        UpdateQuickBattleUI();
    }

    void UpdateQuickBattleUI()
    {
        m_condition_fatigue.Value = $"+{plan.TeamFatigue}";
        (m_ticketToUse.Value, m_ticketAmount.Value, m_ticketNextAmount.Value) = ($"{plan.Count}", $"{plan.Tickets}", $"{plan.TicketsLeft}");
        // The count never falls below 1, so with 0 tickets the text shows 0 left and the color
        // tells that one is missing.
        m_ticketNextAmount.Color = plan.HasTickets ? normalColor : missingColor;
        foreach (var (slot, card) in m_Slot.Index())
            if (User.SabrelNetwork.SabrelDict.GetValueOrDefault(stage.m_team[slot]) is { } unit)
                card.SetFatigueValue_predict(unit.Fatigue + (unit.IsTooWounded ? 0 : plan.FatiguePerMember));
    }

    void Begin()
    {
        if (!plan.HasTickets)
        {
            Dialogs.OpenDialogMini("掃蕩券不足");
            return;
        }
        // Stops at the first refusal, so the player sees one dialog at most. InjuryCheck starts
        // the sweep at once or after the player's confirmation.
        if (stage.PreBattleCheck(i_showWarning: true) && stage.PreBattleCheck_Power() && stage.PreBattleCheck_Fatigue("掃蕩"))
            stage.InjuryCheck(() => Sweep().Forget());
    }

    async Task Sweep()
    {
        // Taken before the request, so that the animation can start from the old values. Empty
        // slots stay in as null, which keeps the positions in line with gains.
        var before = Array.ConvertAll(stage.m_team.GetMembers(), UnitGrowth.Create);
        // Block input until the rewards are displayed. Another tap would pay for the same victories a second time.
        await LoadUI.Cover(async () =>
        {
            User.TeamNetwork.AddModifiedTeams();
            // The battle request names the team only by its index, so edits must reach the server
            // first. If either request fails, no rewards are shown.
            if (!await User.TeamNetwork.SendModifyTeam() || await User.StageNetwork.StartQuickBattle(stage.m_stagePreset.ID, stage.m_currentTeamIndex, plan.Count) is not { } reply)
                return;
            await Show(reply, before);
            if (IsDestroyed) return;
            stage.Refresh();
            User.UserNetworkEvent.TeamUpdate.Notify().Forget();
        });
    }

    async Task Show(QuickBattleStartRes reply, UnitGrowth?[] before)
    {
        var piles = UITools.MergePiles(reply.DropsList);
        var coins = piles.Where(IsCoin).Sum(static pile => pile.quantity);
        var items = piles.Where(static pile => !IsCoin(pile)).ToList();
        var infos = await PresetTools.GetCollectedInfoList(items);
        if (IsDestroyed) return;
        drops!.Clear();
        foreach (var (i, (pile, info)) in items.Zip(infos).Index())
        {
            var drop = drops.Add();
            drop.SetInfo(info.rarityBg, info.icon, $"{pile.quantity}", icon => stage.stageUIView.m_TipUI.OpenTip(icon, info.name, info.tip));
            var group = drop.Object.GetOrAdd<Group>();
            Tweens.Stop(group);
            group.Alpha = 0;
            // Icon 0 starts at 0.4 seconds, when the slide ends, icon 1 at 0.7 and icon 2 at 1.0,
            // so each begins when the one before it is fully visible.
            group.FadeTo(1, FadeSeconds).After(SlideSeconds + FadeSeconds * i);
        }
        title.Value = "掃蕩完成";
        AudioController.Instance?.PlaySE("victory_sting").Forget();
        if (coins > 0) AudioController.Instance?.PlaySE("coins").Forget();
        ShowPage(isDone: true, SlideSeconds);
        m_coinTween = Tweens.Value(0, coins, CountSeconds, value => m_coinText.Value = $"+{(int)value}").For(this);
        foreach (var (gain, growth) in gains.Zip(before)) gain.Show(growth, CountSeconds);

        static bool IsCoin(Spoil pile) => pile is { spoilType: SpoilType.Currency, spoilID: (int)Currency.Coin };
    }

    /// <summary>Slides from one page to the other. The new page accepts taps only after the animation, so that a double tap does not close it.</summary>
    void ShowPage(bool isDone, float seconds)
    {
        this.isDone = isDone;
        // The pages wait on opposite sides: the first leaves from 0 to 300 while the second comes
        // from -300 to 0, so both move in the same direction.
        Move(m_beforeQuickBattleUI, isShown: !isDone, SlideDistance);
        Move(m_afterQuickBattleUI, isShown: isDone, -SlideDistance);

        void Move(RectTransform page, bool isShown, float aside)
        {
            var group = page.Object.GetOrAdd<Group>();
            group.BlocksHits = false;
            // A slide from an earlier call would otherwise compete with the new one, and its
            // callback could set BlocksHits to the old value.
            Tweens.Stop(page);
            page.SlideXTo(isShown ? 0 : aside, seconds).Then(() => group.BlocksHits = isShown);
            group.FadeTo(isShown ? 1 : 0, seconds);
        }
    }
}
