/*
 * Draws what StageUIControl knows about a stage and passes the player's taps back to it.
 * Initialize wires the buttons, SetStageData loads the pictures, enemies and rewards of one stage,
 * and ChangeTeamContent redraws what depends on the selected team. Team and stage are not copied
 * here: each redraw reads them from uiControl, which calls ChangeTeamContent and UpdateButtons
 * again after a change. The control's m_stagePreset must be set before Show, because both of these
 * methods read it.
 */
namespace Kelto.MainScene;

/// <summary>Detail page of a stage, with its enemies, its rewards and the selected team.</summary>
public sealed class StageUI : UIView<StageUIControl>
{
    /// <summary>Maximum number of icons in the row of enemies and in the row of rewards.</summary>
    const int DROP_ICON_MAX_NUMBER = 4;

    static readonly Color lowPowerColor = new(1, 0.45f, 0.4f);

    /// <summary>Background of the stage, and the enemy in front of it.</summary>
    [Authored] public Image landscape = null!, stageBGImg = null!;
    [Authored] public Text plotName = null!, m_stageDifficulty = null!, m_baseFatigueText = null!;
    [Authored] public StageGoals goals = null!;

    /// <summary>Templates for the icons of enemies, of rewards, and in the window that lists all of them.</summary>
    [Authored] public IconUI enemyIcon = null!, dropIcon = null!, detailIcon = null!;
    [Authored] public Button m_moreButton_enemy = null!, m_moreButton_drop = null!;
    [Authored] public MoreItemDetailUI m_DetailUI = null!;
    [Authored] public TipUI m_TipUI = null!;
    [Authored] public EnemyInfoUI m_EnemyInfoUI = null!;

    /// <summary>
    /// The position in this array is also the slot in the team and the offset from
    /// TutorialAccessType.TeamSlot0, so the cards must be in team order.
    /// </summary>
    [Authored] public CharacterSlot[] teamSlots = null!;
    [Authored] public Button m_teamLeftArrow = null!, m_teamRightArrow = null!;
    [Authored] public ShortcutButton m_teamEditButton = null!;
    [Authored] public Dropdown teamDropdown = null!;
    [Authored] public Text teamCombatValue = null!;

    [Authored] public Button readyExploreBtn = null!;
    [Authored] public Text readyExploreText = null!;
    [Authored] public Sprite readySprite = null!, notReadySprite = null!;

    /// <summary>Buttons for the quick rest panel and for the record of earlier victories.</summary>
    [Authored] public ShortcutButton m_BtnOpenQuickSpa = null!, teamLogButton = null!;
    [Authored] public Button m_quickBattleButton = null!;
    [Authored] public QuickSpaUI quickSpa = null!;
    [Authored] public QuickBattleUI m_quickBattleUI = null!;
    [Authored] public StageTeamLogUI teamLog = null!;

    /// <summary>
    /// Created in Initialize. Enemies and rewards share details, so it is cleared and filled again
    /// whenever the window opens.
    /// </summary>
    Rows<IconUI> enemies = null!, drops = null!, details = null!;

    public override void Initialize(SceneObject? setRootUI, StageUIControl? setUIControl)
    {
        // Comes first because the lines below use uiControl. Method groups such as
        // uiControl.EditTeam bind to the control at once, while the lambdas read it when tapped.
        base.Initialize(setRootUI, setUIControl);
        (enemies, drops, details) = (new Rows<IconUI>(enemyIcon), new Rows<IconUI>(dropIcon), new Rows<IconUI>(detailIcon));
        m_DetailUI.Init();
        m_teamLeftArrow.Clicked = () => uiControl.SelectWithArrow(-1);
        m_teamRightArrow.Clicked = () => uiControl.SelectWithArrow(1);
        teamDropdown.Changed = uiControl.SetCurrentTeamIndex;
        m_teamEditButton.SetButtonAction(uiControl.EditTeam);
        readyExploreBtn.Clicked = () => uiControl.Sortie().Forget();
        quickSpa.Initialize(uiControl);
        m_quickBattleUI.Initialize(uiControl);
        m_BtnOpenQuickSpa.SetButtonAction(quickSpa.OpenQuickSpaPanel);
        m_quickBattleButton.Clicked = m_quickBattleUI.OpenUI;
        m_quickBattleButton.DisabledTapped = static () => Dialogs.OpenSystemRemindUI("先贏過這一關，才能掃蕩。");
        teamLogButton.SetButtonAction(() => uiControl.OnOpenRecordLog().Forget());
        teamLogButton.button.DisabledTapped = static () => Dialogs.OpenSystemRemindUI("先贏過這一關，才有紀錄。");
        Tutorial_InitBlocker();
    }

    public override void Show(bool FadeIn, float duration = alphaSpeed)
    {
        base.Show(FadeIn, duration);
        // The player may have left the page through the shortcut menu while a window was open. Close all of them.
        foreach (var window in m_DetailUI.Transform.Parent!.Children) window.Object.ActiveSelf = false;
        ChangeTeamContent();
        UpdateButtons();
        // Reports one of two lessons per opening: a member with a DeadState other than None takes
        // precedence over the quick battle lesson.
        if (TutorialControlManager.Instance?.ActionControl is not { } lessons) return;
        if (uiControl.Members.Any(static unit => unit.DeadState != DeadState.None)) lessons.OnWoundsSeen();
        else lessons.OnQuickBattleUIOpen();
    }

    /// <summary>
    /// Starts the loads before the first await, so that they run side by side. Until both pictures
    /// have arrived, the page keeps its earlier content.
    /// </summary>
    public async Task SetStageData(int mapID, StagePreset row)
    {
        // A landscape in the stage's row wins. Otherwise the key comes from the map's button
        // picture, for example "hill_field" becomes "hill_wide"; it is null if the map is not
        // found.
        var backgroundKey = row.landscape != "" ? row.landscape : MapPreset.Instance.Find(row.mapID)?.StageBtnBg.Replace("_field", "_wide");
        var wide = AddressableTools.LoadAssetSpriteAsync(backgroundKey);
        var picture = AddressableTools.LoadAssetSpriteAsync(row.iconPath.Replace("_bust", "_near"));
        var stageEnemies = EnemyInfoData.GetAll(row);
        // Task.WhenAll returns the sprites in the order of stageEnemies, whichever load finishes
        // first, so Zip below pairs each enemy with its own face.
        var faces = Task.WhenAll(stageEnemies.Select(static data => AddressableTools.LoadAssetSpriteAsync(data.Row.battle_SImage)));
        var rewards = GetDrops(row);
        var icons = PresetTools.GetCollectedInfoList(rewards);
        (landscape.Sprite, stageBGImg.Sprite) = (await wide, await picture);

        plotName.Value = row.name;
        m_baseFatigueText.Value = $"關卡疲勞值：{row.BaseFatigue * 2}";
        goals.Show(row);
        Fill(enemies, m_moreButton_enemy, "出現敵人", [.. stageEnemies.Zip(await faces)], (icon, enemy) =>
        {
            var (data, face) = enemy;
            var plate = GameManager.GetInstance()!.UISystem.GetItemSlotRarityBGSprite(data.isElite ? 5 : 0);
            icon.SetInfo(plate, face, "", iconRect => m_EnemyInfoUI.OpenUI(iconRect, data, m_TipUI));
        });
        Fill(drops, m_moreButton_drop, "掉落道具", [.. await icons], (icon, info)
            => icon.SetInfo(info.rarityBg, info.icon, "", iconRect => m_TipUI.OpenTip(iconRect, info.name, info.tip)));
    }

    /// <summary>Fills a row with the first icons. If there are more, a button opens a window with all of them.</summary>
    void Fill<T>(Rows<IconUI> row, Button more, string title, List<T> all, Action<IconUI, T> show)
    {
        row.Clear();
        foreach (var entry in all.Take(DROP_ICON_MAX_NUMBER)) show(row.Add(), entry);
        // Four entries fit in the row and hide the button. With five, the row shows the first four
        // and the window lists all five.
        more.Object.ActiveSelf = all.Count > DROP_ICON_MAX_NUMBER;
        // Replaces the handler of the stage shown before. The icons are created only on a tap,
        // because details holds one list at a time.
        more.Clicked = () =>
        {
            details.Clear();
            foreach (var entry in all) show(details.Add(), entry);
            m_DetailUI.OpenDetailUI(title);
        };
    }

    /// <summary>
    /// Enables the buttons for sweeping the stage (winning it again without a battle) and for the victory record. Both need an earlier victory in this stage.
    /// </summary>
    public void UpdateButtons()
    {
        var log = uiControl.m_stageTeamLog;
        m_quickBattleButton.Interactable = teamLogButton.button.Interactable = log is not null;
        // The dot marks a record whose state is still false. OnOpenRecordLog reports the record as
        // read and then calls this method again.
        teamLogButton.SetRedDotActive(log is { state: false });
    }

    /// <summary>Updates everything that depends on the selected team.</summary>
    public void ChangeTeamContent()
    {
        var teams = User.TeamNetwork.teamList;
        // The list shows the combat value of each team. The closed dropdown shows only the name, because the value is displayed beside it.
        teamDropdown.Options = [.. teams.Select(static (team, index) => $"{TeamNames.Get(index)}  <color=#735f51>{Tools.GetTeamCombatValue(team)}</color>")];
        // Changed runs SetCurrentTeamIndex, which calls this method again, so raising it from here
        // would loop.
        teamDropdown.SetQuietly(uiControl.m_currentTeamIndex);
        teamDropdown.Label.Value = TeamNames.Get(uiControl.m_currentTeamIndex);
        var power = uiControl.m_teamCombatValue;
        teamCombatValue.Value = $"{Tools.GetSystemText(SystemText.CombatValue)}: {power}";
        m_stageDifficulty.Value = $"{Tools.GetSystemText(SystemText.StageDifficultyInfo)}: {uiControl.m_stagePreset.DipPower}";
        // Equal values are enough, as in CombatValueCheck: for a DipPower of 5000, a team with
        // 4999 gets the warning color and one with 5000 gets white.
        m_stageDifficulty.Color = power < uiControl.m_stagePreset.DipPower ? lowPowerColor : Color.White;

        // Checks silently because this runs at each redraw. The result changes the picture and
        // text of the button but does not disable it: Sortie repeats the check on a tap and tells
        // the player the reason.
        var isReady = uiControl.PreBattleCheck(i_showWarning: false);
        readyExploreBtn.Get<Image>()!.Sprite = isReady ? readySprite : notReadySprite;
        readyExploreText.Value = Tools.GetSystemText(isReady ? SystemText.Battle : SystemText.CanNotExplore);
        ShowMembers();
    }

    void Tutorial_InitBlocker()
    {
        Block(TutorialAccessType.QuickBattle, m_quickBattleButton.Get<Image>()!);
        Block(TutorialAccessType.QuickSpa, m_BtnOpenQuickSpa.image, m_BtnOpenQuickSpa.text);
        Block(TutorialAccessType.SpaFunctionButton, quickSpa.spaButton.Get<Image>()!, quickSpa.spaButton.mainBtnText);
        Block(TutorialAccessType.StageEditTeam_LeftArrow, m_teamLeftArrow.Get<Image>()!);
        Block(TutorialAccessType.StageEditTeam_RightArrow, m_teamRightArrow.Get<Image>()!);
        Block(TutorialAccessType.StageEditTeam_DropDown, teamDropdown.Get<Image>()!);
        Block(TutorialAccessType.StageEditTeam, m_teamEditButton.image, m_teamEditButton.text);

        // Relies on consecutive enum values: slot 2 becomes TeamSlot0 + 2.
        // StageUIControl.IsUnlocked calculates the gate in the same way, so both must change
        // together.
        for (var slot = 0; slot < teamSlots.Length; slot++) Block(TutorialAccessType.TeamSlot0 + slot, teamSlots[slot].face.Get<Image>()!);

        static void Block(TutorialAccessType type, Image face, Text? word = null)
            => TutorialControlManager.Instance?.AccessControl.InitBlocker(type, face.Object, face, word is null ? [] : [word]);
    }

    static List<IconInfoEntry> GetDrops(StagePreset stage)
    {
        // Serves as filter and as sort order: Sabrel has index 0 and comes first, Accessory has
        // index 3 and comes last, and types not listed are left out.
        SpoilType[] order = [SpoilType.Sabrel, SpoilType.Currency, SpoilType.Item, SpoilType.Accessory];
        return [.. DropsPreset.Instance.Datas.Where(row => row.dropsTableID == stage.DropsID && order.Contains(row.dropsType))
            .Select(static row => new IconInfoEntry(row.dropsType, row.itemID)).Distinct().OrderBy(drop => Array.IndexOf(order, drop.type))];
    }

    void ShowMembers()
    {
        var units = User.SabrelNetwork.SabrelDict;
        Tools.UpdateFatigue([.. uiControl.Members]);
        foreach (var (slot, card) in teamSlots.Index())
        {
            var unit = units.GetValueOrDefault(uiControl.m_team[slot]);
            card.Init(unit).Forget();
            card.SetPressToAddObj(unit is null);
            // Empty slots and badly wounded members count as preset 0. This matches Fighters,
            // which leaves out the badly wounded.
            card.SetDropsBonus(StageRules.GetDropBonus(uiControl.m_stagePreset, unit is { IsTooWounded: false } ? unit.PresetID : 0));
            card.SetOnClickEvent(() => uiControl.EditSingleCharacter(slot), () => uiControl.OnTeamSlotLongPress(slot));
        }
    }
}
