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
            UnselectableReason = id => selectedSBIDs.Any(other => IsTwin(other, id)) ? Tools.GetSystemText(SystemText.SameSBExist) : null,
            isCheckButtomActive = true,
            OKAction = TakeSelection,
            CancelAction = ClearSelection,
            isShowSelectedInfo = true,
            SelectedInfoTitle = "隊伍成員",
            curMemberCount = Picked,
            maxMemberCount = Team.MAX_MEMBER_COUNT,
            isShowDropBonus = true,
        });
    }

    /// <summary>Opens the unit list, in which the player selects the unit for one team slot.</summary>
    public static void OpenSingleSelectCharacterListUI(int slot, Action changed)
    {
        Menus.OpenUI(Menus.characterListUIControl, new CharacterListUIEventArgs(CallCharacterUI.Team)
        {
            OnClickAction = (id, _) => Choose(slot, id, Done),
            OnLongPressAction = static (id, _) => ButtonFunctionTools.OpenCharacterTool(id, static () => CharacterListUIControl.GetInstance()?.RefreshInfo()),
            ReturnBtnAction = Menus.ReturnPrevUI,
            isShowRemoveBtn = true,
            RemoveAction = () => Done(slot, 0),
            isShowDropBonus = true,
        });

        void Done(int place, long id)
        {
            Teams.CurrentTeam[place] = id;
            if (id == 0) Teams.CurrentTeam.SetAiStrategyToDefault(place);
            else Menus.teamUIControl?.Speak(place, id);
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

    int Picked => selectedSBIDs.Count(static id => id != 0);

    void SelectMember(long id, Dictionary<long, CharacterSlot> cards)
    {
        var place = Array.IndexOf(selectedSBIDs, id);
        if (place >= 0)
        {
            (selectedSBIDs[place], cards[id].IsSelected) = (0, false);
            talkLines[place].StopVoice();
            ShowPicks();
        }
        else if (Picked == Team.MAX_MEMBER_COUNT) Dialogs.OpenSystemRemindUI(Tools.GetSystemText(SystemText.TeamMemberReachesLimit));
        else if (selectedSBIDs.Any(other => IsTwin(other, id))) Dialogs.OpenSystemRemindUI(Tools.GetSystemText(SystemText.SameSBInTeam));
        else if (Teams.IsElseTeamUsedSB(id, (byte)Teams.CurrentTeamIndex)) AskToMove(id, Pick);
        else Pick();

        void Pick()
        {
            // The player may have filled the last free slot while the confirmation dialog was open.
            var free = Array.IndexOf(selectedSBIDs, 0);
            if (free < 0) return;
            selectedSBIDs[free] = id;
            cards[id].IsSelected = true;
            cards[id].SetSelectedIndex(free + 1);
            cards[id].UpdateAllState().Forget();
            Speak(free, id);
            ShowPicks();
        }
    }

    void ShowPicks() => CharacterListUIControl.GetInstance()!.UpdateSlotAmountInfo(Picked, Team.MAX_MEMBER_COUNT);

    void TakeSelection()
    {
        for (var slot = 0; slot < Team.MAX_MEMBER_COUNT; slot++) Teams.CurrentTeam[slot] = selectedSBIDs[slot];
        Menus.ReturnPrevUI();
    }

    void ClearSelection(Dictionary<long, CharacterSlot> cards)
    {
        foreach (var id in selectedSBIDs)
            if (cards.TryGetValue(id, out var card)) card.IsSelected = false;
        Array.Clear(selectedSBIDs);
        ShowPicks();
    }

    void Speak(int place, long id)
    {
        talkLines[place].LoadCharacterLinePlot(Units[id].PresetID, TalkLineScene.Team, TalkLineState.SelectCharacter, TalkLineRelationShip.General);
        talkLines[place].PlayRandomVoice(null, bStopOthers: false, bCanbebreak: true);
    }

    static void Choose(int slot, long id, Action<int, long> take)
    {
        var (team, index) = (Teams.CurrentTeam, Teams.CurrentTeamIndex);
        var own = Array.IndexOf(team.GetMembers(), id);
        if (own == slot) Menus.ReturnPrevUI();
        else if (own >= 0)
        {
            team[own] = 0;
            take(slot, id);
        }
        else if (team.GetMembers().Where((_, place) => place != slot).Any(other => IsTwin(other, id)))
            Dialogs.OpenDialogMini(Tools.GetSystemText(SystemText.SameSabrelExitInTeam));
        else if (Teams.IsElseTeamUsedSB(id, (byte)index)) AskToMove(id, () => take(slot, id));
        else take(slot, id);
    }

    /// <summary>
    /// Asks the player whether to move the unit from its other team. If the player agrees, removes the unit there and calls <paramref name="moved"/>.
    /// </summary>
    static void AskToMove(long id, Action moved)
        => Dialogs.OpenDialog2Button(Tools.GetSystemText(SystemText.Confirm), $"{Tools.GetSystemText(SystemText.SBIsElseTeam)}\n{Tools.GetSystemText(SystemText.IsSBPutInCurrentTeam)}", () =>
        {
            foreach (var team in Teams.teamList)
                if (Array.IndexOf(team.GetMembers(), id) is >= 0 and var place) team[place] = 0;
            moved();
        });

    /// <summary>Returns true if two different units are the same character.</summary>
    static bool IsTwin(long one, long other)
        => one != other && Units.TryGetValue(one, out var first) && Units.TryGetValue(other, out var second) && first.PresetID == second.PresetID;
}
