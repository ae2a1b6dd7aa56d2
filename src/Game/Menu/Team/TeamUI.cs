/*
 * Displays the selected team and turns clicks, tab changes and drags into calls on the controller
 * or the team data. Initialize creates the cards and connects the events; after that, nearly every
 * change ends in RefreshUI, which reads the team again and redraws cards, tabs and totals.
 * Dragging is the exception: it swaps members and card indexes directly while the cards slide, and
 * refreshes only the current tab at the end. Each card's index must therefore match the slot of
 * the member it shows.
 */
using Kelto.Networking;

namespace Kelto.MainScene;

/// <summary>The team screen: a card for each of the five members, and a tab for each of the six teams.</summary>
public sealed class TeamUI : UIView<TeamUIControl>
{
    const float Gap = 23, SlideSeconds = 0.2f, DragScale = 1.05f;

    [Authored] public Button m_returnButton = null!;

    /// <summary>Tabs in the order of <see cref="TeamInfoToggleState"/>.</summary>
    [Authored] public List<Toggle> modes = [];
    [Authored] public SceneObject slotsObj = null!;
    [Authored] public FormationInfoUI formationInfoUI = null!;
    [Authored] public TeamMemberCard slot = null!;
    [Authored] public TeamTab[] teamTabToggles = null!;
    [Authored] public Button slotLeftButton = null!, slotRightButton = null!, changeTeamNameButton = null!, clearTeamButton = null!;
    [Authored] public Text TeamText2 = null!, tanValue = null!, combatValue = null!;

    /// <summary>
    /// The list keeps the order of creation. After a drag it no longer matches the slots, so look
    /// cards up by their index property.
    /// </summary>
    readonly List<TeamMemberCard> slots = [];
    TeamInfoToggleState teamInfoToggleState;
    float dragStart;

    public enum TeamInfoToggleState
    {
        Team, Formation, Equip, Ability,
    }

    static TeamNetwork Teams => User.TeamNetwork;

    float SlotWidth => slot.Object.Rect.Width + Gap;

    public override void Initialize(SceneObject? setRootUI, TeamUIControl? setUIControl)
    {
        base.Initialize(setRootUI, setUIControl);
        for (var i = 0; i < Team.MAX_MEMBER_COUNT; i++) slots.Add(MakeCard(i));
        m_returnButton.Clicked = () => uiControl.ReturnEvent().Forget();
        // The position in the list is cast to the enum, so both must have the same order. A toggle
        // that turns off also raises Changed and is ignored.
        foreach (var (mode, toggle) in modes.Index()) toggle.Changed = isOn =>
        {
            if (isOn) SetMode((TeamInfoToggleState)mode);
        };
        modes[(int)teamInfoToggleState].SetQuietly(true);
        foreach (var (index, tab) in teamTabToggles.Index()) tab.toggle.Changed = isOn =>
        {
            if (isOn) SwitchTeamTab(index);
        };
        slotLeftButton.Clicked = () => SwitchTeamTab(Teams.CurrentTeamIndex - 1);
        slotRightButton.Clicked = () => SwitchTeamTab(Teams.CurrentTeamIndex + 1);
        changeTeamNameButton.Clicked = Rename;
        clearTeamButton.Clicked = AskToClear;
    }

    public override void Show(bool FadeIn, float duration = alphaSpeed)
    {
        base.Show(FadeIn, duration);
        RefreshUI();
    }

    /// <summary>Updates the screen with the data of the selected team.</summary>
    public void RefreshUI()
    {
        var (team, index, units) = (Teams.CurrentTeam, Teams.CurrentTeamIndex, User.SabrelNetwork.SabrelDict);
        // An empty slot, or an ID without a unit, becomes null and keeps its position, so members
        // can be indexed by slot.
        var members = Array.ConvertAll(team.GetMembers(), units.GetValueOrDefault);
        // Must come before the cards are shown, because they read the units' fatigue.
        Tools.UpdateFatigue([.. members.OfType<Sabrel>()]);
        foreach (var card in slots) card.Show(members[card.index], teamInfoToggleState);
        foreach (var (number, tab) in teamTabToggles.Index()) tab.Show(number, number == index);
        (slotLeftButton.Interactable, slotRightButton.Interactable) = (index > 0, index < teamTabToggles.Length - 1);
        clearTeamButton.Interactable = members.Any(static unit => unit is not null);
        TeamText2.Value = TeamNames.Get(index);
        TeamText2.Get<CropTextToFit>()!.RefreshText();
        (tanValue.Value, combatValue.Value) = ($"{Teams.GetTempExploreValue(index)}", $"{Tools.GetTeamCombatValue(team)}");
        // Empty slots are dropped here, so the diagram counts only present members: units in slots
        // 0, 2 and 4 form a team of three.
        formationInfoUI.SetFormationInfoData([.. members.OfType<Sabrel>().Select(static unit => unit.PresetID)]);
    }

    void SetMode(TeamInfoToggleState mode)
    {
        // Stored before the refresh, which passes it to the cards to choose their page.
        teamInfoToggleState = mode;
        formationInfoUI.Object.ActiveSelf = mode == TeamInfoToggleState.Formation;
        slotsObj.ActiveSelf = mode != TeamInfoToggleState.Formation;
        RefreshUI();
    }

    void SwitchTeamTab(int index)
    {
        // The arrow buttons pass the index plus or minus one; with six tabs, 6 is limited to 5 and
        // -1 to 0.
        Teams.CurrentTeamIndex = Math.Clamp(index, 0, teamTabToggles.Length - 1);
        RefreshUI();
    }

    void Rename()
    {
        // Remembers the team for which the dialog was opened, so the name is stored there. An
        // empty name is allowed and brings back the default name.
        var index = Teams.CurrentTeamIndex;
        Dialogs.OpenInputFieldUI(new InputRequest(Tools.GetSystemText(SystemText.EnterTeamName), TeamNames.MaxLength, name =>
        {
            TeamNames.Set(index, name);
            RefreshUI();
        }) { Text = TeamNames.Get(index), CanBeEmpty = true });
    }

    void AskToClear() => Dialogs.OpenDialog2Button(Tools.GetSystemText(SystemText.ClearTeam),
        $"「{TeamNames.Get(Teams.CurrentTeamIndex)}」的位子會全部空出來。\n角色都還在，隨時能再編入。", uiControl.ClearAllMembers);

    /// <summary>
    /// Copies the template and connects the copy. A tap opens the list for the whole team and
    /// ignores the slot, while a long press and the remove button use it.
    /// </summary>
    TeamMemberCard MakeCard(int index)
    {
        var card = slot.Object.Copy(slotsObj).Get<TeamMemberCard>()!;
        card.index = index;
        card.Object.ActiveSelf = true;
        card.Object.Rect.AnchoredPosition = new Vector2(index * SlotWidth, 0);
        card.SetEvents(_ => uiControl.OpenMultiSelectCharacterListUI(), uiControl.OpenCharacterTool, uiControl.ClearMember);
        foreach (var equipSlot in card.equipSlots) (equipSlot.AccessoryListToggled, equipSlot.Changed) = (static _ => { }, _ => RefreshUI());
        card.drags.DragBegan = _ =>
        {
            // Ends the press, so that a drag does not also count as a tap or long press.
            card.press.Reset();
            // Uses the slot's position rather than the card's, which may still be sliding.
            dragStart = card.index * SlotWidth;
            // Moves the card towards the end of the sibling order, so that it is drawn over its
            // neighbours.
            card.Transform.SiblingIndex = slots.Count;
            card.Transform.LocalScale = new Vector3(DragScale);
            AudioController.Instance?.PlaySE("pick_up");
        };
        card.drags.Dragged = pointer => Drag(card, pointer);
        card.drags.DragEnded = _ =>
        {
            card.Transform.LocalScale = Vector3.One;
            SlideToSlot(card);
            // The swaps changed the order of the members, so the portraits on the current tab must
            // follow.
            teamTabToggles[Teams.CurrentTeamIndex].Show(Teams.CurrentTeamIndex, isCurrent: true);
            AudioController.Instance?.PlaySE("put_down");
        };
        return card;
    }

    /// <summary>Moves a card with the pointer. When the card reaches another slot, the two members swap slots.</summary>
    void Drag(TeamMemberCard card, PointerEvent pointer)
    {
        // Pointer positions are divided by the canvas scale to get canvas units: 200 pixels at
        // scale 2 move the card by 100.
        var x = dragStart + (pointer.Position.X - pointer.PressPosition.X) / Canvas.Above(Transform)!.Root.Scale;
        card.Object.Rect.AnchoredPosition = new Vector2(x, 0);
        // Picks the nearest slot, limited to the existing ones. With a slot width of 200, x = 290
        // gives slot 1 and x = 310 gives slot 2.
        var slotIndex = Math.Clamp((int)MathF.Round(x / SlotWidth), 0, slots.Count - 1);
        if (slotIndex == card.index) return;
        var other = slots.Find(found => found.index == slotIndex)!;
        // Swap the members while card.index still holds the old slot. The tuple below reads both
        // values before assigning, so the other card gets that old slot.
        uiControl.SwapMembers(card.index, slotIndex);
        (card.index, other.index) = (slotIndex, card.index);
        // Only the other card slides now; the dragged one stays with the pointer until DragEnded.
        SlideToSlot(other);
    }

    void SlideToSlot(TeamMemberCard card) => card.Object.Rect.SlideTo(new Vector2(card.index * SlotWidth, 0), SlideSeconds).With(Ease.OutCubic);
}
