using Kelto.Networking;
using static Kelto.ShortcutMenuUI;

namespace Kelto.MainScene;

/// <summary>
/// Lets the player edit the teams. A team has at most five members and no character twice, and a unit can be in one team only. The changes are sent to the
/// server when the player leaves the screen.
/// </summary>
public sealed class TeamUIControl : UIControl<TeamUI>
{
    [Authored] public TeamUI teamUIView = null!;

    /// <summary>One voice player for each team slot, so that several units can speak at the same time.</summary>
    readonly TalkLineBase[] talkLines = [.. Enumerable.Range(0, Team.MAX_MEMBER_COUNT).Select(static _ => new TalkLineBase())];

    /// <summary>IDs of the units that are selected in the unit list, by team slot. 0 means an empty slot.</summary>
    long[] selectedSBIDs = new long[Team.MAX_MEMBER_COUNT];

    protected override TeamUI View => teamUIView;

    static MainManager Menus => MainManager.GetInstance()!;

    static TeamNetwork Teams => User.TeamNetwork;

    static Dictionary<long, Sabrel> Units => User.SabrelNetwork.SabrelDict;

    public override void ShowUI(EventArgs? e)
    {
        ShortcutSceneManager.GetInstance()?.SetButtonState(ButtonType_Bottom.TeamButton);
        base.ShowUI(e);
        TutorialControlManager.Instance?.ActionControl.OnTeamUIOpen();
    }

    /// <summary>Opens the unit list, in which the player selects all members of the team.</summary>
    public void OpenMultiSelectCharacterListUI()
    {
        selectedSBIDs = Teams.CurrentTeam.GetMembers();
        Menus.OpenUI(Menus.characterListUIControl, new CharacterListUIEventArgs(CallCharacterUI.Team)
        {
            isShowSelectedSBIDsIndex = true,
            ShowSelectedSBIDs = selectedSBIDs,
            OnClickAction = SelectMember,
            OnLongPressAction = static (id, _) => ButtonFunctionTools.OpenCharacterTool(id, static () => CharacterListUIControl.GetInstance()?.RefreshInfo()),
            ReturnBtnAction = Menus.ReturnPrevUI,
            UnselectableReason = id => selectedSBIDs.Any(other => IsSameCharacter(other, id)) ? Tools.GetSystemText(SystemText.SameSBExist) : null,
            isCheckButtomActive = true,
            OKAction = ApplySelection,
            CancelAction = ClearSelection,
            isShowSelectedInfo = true,
            SelectedInfoTitle = "隊伍成員",
            curMemberCount = SelectedCount,
            maxMemberCount = Team.MAX_MEMBER_COUNT,
            isShowDropBonus = true,
        });
    }

    /// <summary>Opens the unit list, in which the player selects the unit for one team slot.</summary>
    public static void OpenSingleSelectCharacterListUI(int slot, Action changed)
    {
        Menus.OpenUI(Menus.characterListUIControl, new CharacterListUIEventArgs(CallCharacterUI.Team)
        {
            OnClickAction = (id, _) => AssignUnit(slot, id, Done),
            OnLongPressAction = static (id, _) => ButtonFunctionTools.OpenCharacterTool(id, static () => CharacterListUIControl.GetInstance()?.RefreshInfo()),
            ReturnBtnAction = Menus.ReturnPrevUI,
            isShowRemoveBtn = true,
            RemoveAction = () => Done(slot, 0),
            isShowDropBonus = true,
        });

        void Done(int slotIndex, long id)
        {
            Teams.CurrentTeam[slotIndex] = id;
            if (id == 0) Teams.CurrentTeam.SetAiStrategyToDefault(slotIndex);
            else Menus.teamUIControl?.Speak(slotIndex, id);
            changed();
            Menus.ReturnPrevUI();
        }
    }

    public void ClearMember(int slot)
    {
        Teams.CurrentTeam[slot] = 0;
        Teams.CurrentTeam.SetAiStrategyToDefault(slot);
        Teams.AddModifiedTeam(Teams.CurrentTeamIndex);
        teamUIView.RefreshUI();
    }

    public void ClearAllMembers()
    {
        for (var slot = 0; slot < Team.MAX_MEMBER_COUNT; slot++) ClearMember(slot);
    }

    /// <summary>Swaps two members. <see cref="TeamNetwork.AddModifiedTeams"/> later moves their AI strategies to the new slots.</summary>
    public void SwapMembers(int one, int other)
    {
        var team = Teams.CurrentTeam;
        (team[one], team[other]) = (team[other], team[one]);
    }

    public void OpenCharacterTool(int slot)
    {
        if (Tools.IsSbIDValid(Teams.CurrentTeam[slot])) ButtonFunctionTools.OpenCharacterTool(Teams.CurrentTeam[slot], teamUIView.RefreshUI);
    }

    /// <summary>Sends the changed teams to the server and closes the screen. If the request fails, the screen stays open.</summary>
    public async Task ReturnEvent()
    {
        Teams.AddModifiedTeams();
        if (!await LoadUI.Cover(static () => Teams.SendModifyTeam()) || !Menus.IsNowShowUI(this)) return;
        Menus.ReturnPrevUI();
        User.UserNetworkEvent.TeamUpdate.Notify().Forget();
    }

    protected override void OnCreated() => MainManager.GetInstance()?.teamUIControl = this;

    protected override void OnStarted()
    {
        Initialize(null, null);
        HideUI(null);
    }

    int SelectedCount => selectedSBIDs.Count(static id => id != 0);

    void SelectMember(long id, Dictionary<long, CharacterSlot> cards)
    {
        var slotIndex = Array.IndexOf(selectedSBIDs, id);
        if (slotIndex >= 0)
        {
            (selectedSBIDs[slotIndex], cards[id].IsSelected) = (0, false);
            talkLines[slotIndex].StopVoice();
            UpdateSelectedCount();
        }
        else if (SelectedCount == Team.MAX_MEMBER_COUNT) Dialogs.OpenSystemRemindUI(Tools.GetSystemText(SystemText.TeamMemberReachesLimit));
        else if (selectedSBIDs.Any(other => IsSameCharacter(other, id))) Dialogs.OpenSystemRemindUI(Tools.GetSystemText(SystemText.SameSBInTeam));
        else if (Teams.IsElseTeamUsedSB(id, (byte)Teams.CurrentTeamIndex)) AskToMove(id, Pick);
        else Pick();

        void Pick()
        {
            // The player may have filled the last free slot while the confirmation dialog was open.
            var freeSlot = Array.IndexOf(selectedSBIDs, 0);
            if (freeSlot < 0) return;
            selectedSBIDs[freeSlot] = id;
            cards[id].IsSelected = true;
            cards[id].SetSelectedIndex(freeSlot + 1);
            cards[id].UpdateAllState().Forget();
            Speak(freeSlot, id);
            UpdateSelectedCount();
        }
    }

    void UpdateSelectedCount() => CharacterListUIControl.GetInstance()!.UpdateSlotAmountInfo(SelectedCount, Team.MAX_MEMBER_COUNT);

    void ApplySelection()
    {
        for (var slot = 0; slot < Team.MAX_MEMBER_COUNT; slot++) Teams.CurrentTeam[slot] = selectedSBIDs[slot];
        Menus.ReturnPrevUI();
    }

    void ClearSelection(Dictionary<long, CharacterSlot> cards)
    {
        foreach (var id in selectedSBIDs)
            if (cards.TryGetValue(id, out var card)) card.IsSelected = false;
        Array.Clear(selectedSBIDs);
        UpdateSelectedCount();
    }

    void Speak(int slotIndex, long id)
    {
        talkLines[slotIndex].LoadCharacterLinePlot(Units[id].PresetID, TalkLineScene.Team, TalkLineState.SelectCharacter, TalkLineRelationShip.General);
        talkLines[slotIndex].PlayRandomVoice(null, bStopOthers: false, bCanbebreak: true);
    }

    static void AssignUnit(int slot, long id, Action<int, long> assign)
    {
        var (team, index) = (Teams.CurrentTeam, Teams.CurrentTeamIndex);
        var currentSlot = Array.IndexOf(team.GetMembers(), id);
        if (currentSlot == slot) Menus.ReturnPrevUI();
        else if (currentSlot >= 0)
        {
            team[currentSlot] = 0;
            assign(slot, id);
        }
        else if (team.GetMembers().Where((_, slotIndex) => slotIndex != slot).Any(other => IsSameCharacter(other, id)))
            Dialogs.OpenDialogMini(Tools.GetSystemText(SystemText.SameSabrelExitInTeam));
        else if (Teams.IsElseTeamUsedSB(id, (byte)index)) AskToMove(id, () => assign(slot, id));
        else assign(slot, id);
    }

    /// <summary>
    /// Asks the player whether to move the unit from its other team. If the player agrees, removes the unit there and calls <paramref name="moved"/>.
    /// </summary>
    static void AskToMove(long id, Action moved)
        => Dialogs.OpenDialog2Button(Tools.GetSystemText(SystemText.Confirm), $"{Tools.GetSystemText(SystemText.SBIsElseTeam)}\n{Tools.GetSystemText(SystemText.IsSBPutInCurrentTeam)}", () =>
        {
            foreach (var team in Teams.teamList)
                if (Array.IndexOf(team.GetMembers(), id) is >= 0 and var slotIndex) team[slotIndex] = 0;
            moved();
        });

    /// <summary>Returns true if two different units are the same character.</summary>
    static bool IsSameCharacter(long one, long other)
        => one != other && Units.TryGetValue(one, out var first) && Units.TryGetValue(other, out var second) && first.PresetID == second.PresetID;
}
