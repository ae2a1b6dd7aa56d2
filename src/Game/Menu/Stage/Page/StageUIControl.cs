using Kelto.Networking;

namespace Kelto.MainScene;

/// <summary>Controls the detail page of a stage: the selected team, the checks before a battle, and its start.</summary>
public sealed class StageUIControl : UIControl<StageUI>
{
    [Authored] public StageUI stageUIView = null!;

    public StagePreset m_stagePreset { get; private set; } = null!;

    protected override StageUI View => stageUIView;

    public int m_currentTeamIndex => User.TeamNetwork.CurrentTeamIndex;

    public Team m_team => User.TeamNetwork.CurrentTeam;

    public int m_teamCombatValue => Tools.GetTeamCombatValue(m_team);

    /// <summary>Record of the player's victories in this stage; null if there is none.</summary>
    public StageTeamLog? m_stageTeamLog => User.StageNetwork.StageTeamLogDict.GetValueOrDefault(m_stagePreset.ID);

    /// <summary>Members of the selected team, without empty slots.</summary>
    public IEnumerable<Sabrel> Members => m_team.GetMembers().Where(Tools.IsSbIDValid).Select(static id => User.SabrelNetwork.SabrelDict[id]);

    /// <summary>The members who must rest before they can fight again: the exhausted and the badly wounded.</summary>
    public IEnumerable<Sabrel> UnitsNeedingRest => Members.Where(static unit => unit.IsExhausted || unit.IsTooWounded);

    /// <summary>Members who can fight. Badly wounded members stay at home.</summary>
    public IEnumerable<Sabrel> Fighters => Members.Where(static unit => !unit.IsTooWounded);

    List<Sabrel> BadlyWounded => [.. Members.Where(static unit => unit.IsTooWounded)];

    PublicButton.ButtonEntry QuickSpa => PublicButton.Next("快速養劍", stageUIView.quickSpa.OpenQuickSpaPanel);

    /// <summary>Loads the pictures and texts of a stage into the page.</summary>
    public Task SetStageData(int mapID, StagePreset row)
    {
        m_stagePreset = row;
        return stageUIView.SetStageData(mapID, row);
    }

    /// <summary>Selects the next or previous team. The first team follows the last one.</summary>
    public void SelectWithArrow(int step)
        => SetCurrentTeamIndex((m_currentTeamIndex + step + User.TeamNetwork.teamList.Length) % User.TeamNetwork.teamList.Length);

    public void SetCurrentTeamIndex(int index)
    {
        User.TeamNetwork.CurrentTeamIndex = index;
        stageUIView.ChangeTeamContent();
    }

    public void EditTeam()
    {
        if (MainManager.GetInstance()!.teamUIControl is { } editor) MainManager.GetInstance()!.OpenUI(editor, null);
        else ButtonFunctionTools.ShowNotOpenYet();
    }

    /// <summary>Opens the list in which the player selects a unit for one team slot.</summary>
    public void EditSingleCharacter(int slot)
    {
        if (IsUnlocked(slot)) TeamUIControl.OpenSingleSelectCharacterListUI(slot, () => User.TeamNetwork.AddModifiedTeam(m_currentTeamIndex));
    }

    public void OnTeamSlotLongPress(int slot)
    {
        if (Tools.IsSbIDValid(m_team[slot]) && IsUnlocked(slot)) ButtonFunctionTools.OpenCharacterTool(m_team[slot], stageUIView.ChangeTeamContent);
    }

    /// <summary>Returns true if the stage is open and the team has a member.</summary>
    /// <param name="i_showWarning">True tells the player why the team cannot fight.</param>
    public bool PreBattleCheck(bool i_showWarning)
    {
        SystemText? refusal = StageRules.CheckStageState(m_stagePreset) != StageState.Opened ? SystemText.StageNotOpen
            : !m_team.IsTeamHaveAnyMember() ? SystemText.TeamNoMember
            : null;
        if (refusal is { } text && i_showWarning) Dialogs.OpenDialogMini(Tools.GetSystemText(text));
        return refusal is null;
    }

    /// <summary>
    /// Returns true if the team is fit enough. If a member is exhausted, or all members are badly wounded, the player is offered a quick rest instead.
    /// </summary>
    /// <param name="plan">Display name of what the team is about to do, such as "出擊".</param>
    public bool PreBattleCheck_Fatigue(string plan)
    {
        Tools.UpdateFatigue([.. Members]);
        var tired = Members.Where(static unit => unit.IsExhausted).ToList();
        if (tired.Count > 0) Refuse(tired, "疲勞值過高");
        else if (!Fighters.Any()) Refuse(Members, "傷得太重");
        else return true;
        return false;

        void Refuse(IEnumerable<Sabrel> units, string reason)
            => AskToDoQuickSpa($"無法{plan}", $"{FormatNames(units)}\n\n上述角色{reason}，無法進行{plan}，是否進行養劍？");
    }

    /// <summary>
    /// Runs the action at once if no member is badly wounded. If a member is, the player can rest first or fight without the wounded members.
    /// </summary>
    public void InjuryCheck(Action i_onConfirm)
    {
        if (BadlyWounded.Count == 0) i_onConfirm();
        else Dialogs.OpenDialog2Button("有人傷得太重", $"{FormatNames(BadlyWounded)}\n\n上述角色傷得太重，這一戰只能留下來休息。\n要先養劍嗎？", QuickSpa,
            PublicButton.Other("照樣出擊", i_onConfirm));
    }

    /// <summary>
    /// Returns true if the team may sweep the stage, which means winning it again without a battle. The team's combat value must be at least that of the
    /// weakest team that has won here. Badly wounded members do not count, so the player is offered a quick rest for them.
    /// </summary>
    public bool PreBattleCheck_Power()
    {
        if (m_stageTeamLog is not { } log) return false;
        if (m_teamCombatValue >= log.BestPower) return true;
        if (BadlyWounded.Count == 0) Dialogs.OpenDialog1Button(Tools.GetSystemText(SystemText.CanNotExplore), "隊伍戰力不可小於掃蕩條件");
        else AskToDoQuickSpa("無法掃蕩", $"{FormatNames(BadlyWounded)}\n\n上述角色傷得太重，戰力不算在內。\n隊伍戰力不可小於掃蕩條件，是否進行養劍？");
        return false;
    }

    public static string FormatNames(IEnumerable<Sabrel> units)
        => string.Join('\n', units.Select(static unit => $"【{SabrelPreset.Instance.Find(unit.PresetID)?.name}】"));

    public void AskToDoQuickSpa(string title, string content) => Dialogs.OpenDialog2Button(title, content, QuickSpa, null);

    /// <summary>Updates the page after units have rested.</summary>
    public void OnRecveryComplete()
    {
        stageUIView.ChangeTeamContent();
        if (stageUIView.m_quickBattleUI.Object.ActiveSelf) stageUIView.m_quickBattleUI.OpenUI();
    }

    /// <summary>Updates the page after the player has won the stage again without a battle.</summary>
    public void Refresh()
    {
        stageUIView.ChangeTeamContent();
        stageUIView.UpdateButtons();
    }

    public async Task OnOpenRecordLog()
    {
        if (m_stageTeamLog is not { } log) return;
        stageUIView.teamLog.OpenStageTeamLog(log);
        if (!log.state && await User.StageNetwork.StageTeamLogRead(m_stagePreset.ID) && IsRunning) stageUIView.UpdateButtons();
    }

    /// <summary>Runs the action at once if the team has the recommended combat value. A weaker team can start only after the player has confirmed it.</summary>
    public void CombatValueCheck(Action i_onConfirm)
    {
        if (m_teamCombatValue >= m_stagePreset.DipPower) i_onConfirm();
        else Dialogs.OpenDialog2Button("提醒", "隊伍低於推薦戰力\n確定要出擊嗎？",
            PublicButton.Next(Tools.GetSystemText(SystemText.Battle), i_onConfirm), null);
    }

    public async Task Sortie()
    {
        User.TeamNetwork.AddModifiedTeams();
        if (!await LoadUI.Cover(() => User.TeamNetwork.SendModifyTeam()) || !IsVisible()) return;
        if (!PreBattleCheck(i_showWarning: true) || !PreBattleCheck_Fatigue("出擊")) return;
        // The tutorial will interrupt the start of this battle, so the warnings are unnecessary.
        if (TutorialControlManager.Instance?.ActionControl.m_onFatigue is not null) Enter();
        else InjuryCheck(() => CombatValueCheck(Enter));

        void Enter() => StageTools.EnterBattle(m_stagePreset.ID, AddressableTools.LoadUIType.Full);
    }

    /// <summary>Returns true if the player may edit this team slot. If the tutorial has not unlocked it yet, the player is told how to unlock it.</summary>
    static bool IsUnlocked(int slot)
    {
        var gate = TutorialAccessType.TeamSlot0 + slot;
        if (TutorialControlManager.Instance?.AccessControl is not { } gates || gates.HasAccess(gate)) return true;
        gates.OnAccessDenied(gate);
        return false;
    }
}
