using Kelto.Networking;
using static Kelto.PublicButton;

namespace Kelto.MainScene;

/// <summary>The quest screen, with a list of quests in each tab, and with the rewards for the activity points of the day.</summary>
public sealed class QuestUI : UIView<QuestUIControl>
{
    const int FirstTab = 1;

    [Authored] public QuestTabUI QuestTabPrefab = null!;
    [Authored] public QuestFieldUI QuestFieldPrefab = null!;
    [Authored] public ScrollView QuestFieldListObject = null!;
    [Authored] public SlideIn page = null!;
    [Authored] public PublicButton ReceiveAllBtn = null!;
    [Authored] public SceneObject QuestActivityBox = null!;
    [Authored] public Text QuestActivityText = null!, resetText = null!;

    /// <summary>
    /// Windows in the picture of a tower, from the highest to the lowest. Each contains a reward for the activity points that the player earns today.
    /// </summary>
    [Authored] public ActivityPrefabUI[] ActivityButton = null!;
    [Authored] public SceneObject lamp = null!;

    /// <summary>Dialog with the reward for a certain number of activity points. It opens when the player taps a window of the tower.</summary>
    [Authored] public SceneObject ReceiveActivityDialog = null!;
    [Authored] public Text ReceiveActivity_Title = null!;
    [Authored] public Button ReceiveActivity_CloseBtn = null!;
    [Authored] public PublicButton ReceiveActivity_OKBtn = null!, ReceiveActivity_ReceiveBtn = null!;
    [Authored] public SpoilSlot ReceiveActivity_RewardPrefab = null!;
    [Authored] public GachaResultUI gachaResultUI = null!;

    /// <summary>Contains the picture of the secretary. It is visible in tabs without the picture of the tower that shows today's activity points.</summary>
    [Authored] public SceneObject secretary = null!;
    [Authored] public FullBodyPicture picture = null!;
    [Authored] public Button titleReturnButton = null!;

    /// <summary>True if the screen opens with the tab for new players.</summary>
    public bool m_bNovice;

    readonly LatestLoad listing = new(), dialogRewards = new();
    Rows<QuestTabUI> questTabUIList = null!;
    Rows<QuestFieldUI> questFieldUIList = null!;
    Rows<SpoilSlot> rewardSlots = null!;
    QuestActivityPreset? shownActivity;
    int selectedTabId = -1;
    bool isStale;

    /// <summary>Completes when the screen is loaded and ready to be shown.</summary>
    public Task Opening { get; private set; } = Task.CompletedTask;

    static QuestNetwork Quests => User.QuestNetwork;

    /// <summary>Quests in the current tab whose rewards the player can claim now.</summary>
    IEnumerable<QuestFieldUI> Claimable
        => Enumerable.Range(0, questFieldUIList.Count).Select(i => questFieldUIList[i]).Where(static quest => quest.canReceive);

    public override void Initialize(SceneObject? setRootUI, QuestUIControl? setUIControl)
    {
        base.Initialize(setRootUI, setUIControl);
        (questTabUIList, questFieldUIList, rewardSlots) = (new(QuestTabPrefab), new(QuestFieldPrefab), new(ReceiveActivity_RewardPrefab));
        foreach (var row in QuestTabPreset.Instance.Datas) questTabUIList.Add().Setup(row, id => TabSelected(id).Forget());
        gachaResultUI.Init();
        ReceiveAllBtn.SetBtnListener(() => Receive([.. Claimable.Select(static quest => quest.questId)]).Forget());
        ReceiveActivity_CloseBtn.Clicked = CloseDialog;
        ReceiveActivity_OKBtn.SetBtnListener(CloseDialog);
        ReceiveActivity_ReceiveBtn.SetBtnListener(() => ReceiveQuestActivity(shownActivity!).Forget());
        User.UserNetworkEvent.QuestNotifyMarkUpdate.Register(() => isStale = true);
        Hide(false);
    }

    public override void Show(bool FadeIn, float duration = alphaSpeed)
    {
        User.UserNetworkEvent.Illustration_SB_BeforeGet.Notify();
        base.Show(FadeIn, duration);
        picture.Show(SystemTools.GetSecretaryCg()).Forget();
        Opening = TabSelected(m_bNovice ? QuestNetwork.NoviceTab : FirstTab);
    }

    public override void Hide(bool FadeOut, float duration = alphaSpeed, Action? completeAction = null)
    {
        base.Hide(FadeOut, duration, completeAction);
        m_bNovice = false;
    }

    public async Task TabSelected(int tabId)
    {
        selectedTabId = tabId;
        // The list of the previous tab remains visible until the new one is loaded.
        await Refresh();
        if (IsDestroyed || tabId != selectedTabId) return;
        QuestFieldListObject.Position = Vector2.One;
        page.Enter();
    }

    /// <summary>Updates the list after quests have changed, by the player's actions or because a new day has begun.</summary>
    protected override void OnUpdate()
    {
        if (isStale) Refresh().Forget();
    }

    /// <summary>Updates the tabs, the rewards for activity points, and the quests of the current tab.</summary>
    Task Refresh()
    {
        isStale = false;
        for (var i = 0; i < questTabUIList.Count; i++) questTabUIList[i].Show(selectedTabId);
        var tab = QuestTabPreset.Instance.DictID[selectedTabId];
        QuestActivityBox.ActiveSelf = tab.showDailyActivity;
        secretary.ActiveSelf = !tab.showDailyActivity;
        if (tab.showDailyActivity) LoadActivity();
        return ListQuest(tab);
    }

    Task ListQuest(QuestTabPreset tab)
    {
        var rows = QuestPreset.Instance.FindByTab(tab.ID);
        return listing.Run(Task.WhenAll(rows.Select(static row => LoadIcons(row.rewardType, row.rewardPara))), icons =>
        {
            if (IsDestroyed) return;
            questFieldUIList.Clear();
            var listed = from quest in rows.Zip(icons, static (row, rewards) => (Row: row, Rewards: rewards, Record: Quests.GetQuest(row.ID)))
                where Quests.IsUnlocked(quest.Row)
                orderby GetSortOrder(quest.Record?.State), quest.Row.questType, quest.Row.ID
                select quest;
            foreach (var (row, rewards, record) in listed) questFieldUIList.Add().Setup(tab, row, record, rewards, id => Receive([id]).Forget());
            ReceiveAllBtn.SetBtnState(Claimable.Any() ? ButtonState.Highlight : ButtonState.Disable);
            resetText.Value = rows.FirstOrDefault()?.questType switch
            {
                RefreshType.Daily => "每天 04:00 重新開始",
                RefreshType.Weekly => "每週一 04:00 重新開始",
                _ => "",
            };
        });
    }

    async Task Receive(List<int> quests)
    {
        if (quests.Count > 0) await LoadUI.Cover(() => Quests.ReceiveQuest(quests, ShowRewards, OnOverTime));
    }

    void ShowRewards(List<Spoil> rewards) => gachaResultUI.ShowRewards(rewards, null);

    static void OnOverTime()
        => Dialogs.OpenDialog1Button(Tools.GetSystemText(SystemText.ErrorMessage), "已超過領取時限", static () => LoadUI.Cover(() => Quests.RefreshQuestList()).Forget());

    void LoadActivity()
    {
        var points = User.Player.QuestActivity;
        var rows = QuestActivityPreset.Instance.Datas.OrderByDescending(static row => row.activity).ToList();
        QuestActivityText.Value = $"{points}";
        lamp.ActiveSelf = rows is [var last, ..] && points >= last.activity;
        foreach (var (i, window) in ActivityButton.Index())
        {
            window.Object.ActiveSelf = i < rows.Count;
            if (i < rows.Count)
                window.Setup(rows[i], rows.ElementAtOrDefault(i + 1)?.activity ?? 0, points, IsTaken(rows[i]), () => OpenActivityReward(rows[i]).Forget());
        }
        CheckDialogButtons();
    }

    Task OpenActivityReward(QuestActivityPreset row)
    {
        if (IsTaken(row))
        {
            GameManager.GetInstance()!.OpenSystemRemindUI("獎勵已領取");
            return Task.CompletedTask;
        }
        return dialogRewards.Run(LoadIcons(row.rewardType, row.rewardPara), icons =>
        {
            if (IsDestroyed) return;
            shownActivity = row;
            ReceiveActivity_Title.Value = $"活躍度 {row.activity}";
            rewardSlots.Clear();
            foreach (var (icon, quantity) in icons.Zip(row.rewardQuantity)) rewardSlots.Add().Show(icon, quantity, taken: false);
            CheckDialogButtons();
            ReceiveActivityDialog.ActiveSelf = true;
        });
    }

    /// <summary>
    /// Shows the claim button only if the player has enough activity points. The points return to 0 if a new day begins while the dialog is open.
    /// </summary>
    void CheckDialogButtons()
    {
        var isReached = User.Player.QuestActivity >= shownActivity?.activity;
        ReceiveActivity_OKBtn.Object.ActiveSelf = !isReached;
        ReceiveActivity_ReceiveBtn.Object.ActiveSelf = isReached;
    }

    Task ReceiveQuestActivity(QuestActivityPreset row) => LoadUI.Cover(() => Quests.ReceiveQuestActivity(row.ID, reply =>
    {
        CloseDialog();
        isStale = true;
        ShowRewards(reply.DropsList);
    }));

    void CloseDialog() => ReceiveActivityDialog.ActiveSelf = false;

    static bool IsTaken(QuestActivityPreset row) => User.Player.QuestActivityReceiveList.Contains(row.ID);

    /// <summary>Returns the position of a quest in the list: available rewards first, claimed ones last.</summary>
    static int GetSortOrder(QuestState? state) => state switch { QuestState.Completed => 0, QuestState.Received => 2, _ => 1 };

    static Task<List<IconInfo>> LoadIcons(SpoilType[] types, string[] ids)
        => PresetTools.GetCollectedInfoList([.. types.Zip(ids, static (type, id) => new IconInfoEntry(type, Parser.ToInt(id)))]);
}
