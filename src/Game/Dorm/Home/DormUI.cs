/*
 * Draws the room list and the residents of the current room, and passes taps on to DormUIControl,
 * which changes the data and then calls the refresh methods here. Initialize creates a button for
 * each possible room once; RefreshDormUI only fills these buttons again. RefreshCharacterUI
 * updates the cards at once, but the image of the residents follows after their models have
 * loaded.
 */
using Kelto.Networking;

namespace Kelto.DormScene;

/// <summary>List of all rooms, with the residents of the selected room below.</summary>
public sealed class DormUI : UIView<DormUIControl>
{
    const float AppearSeconds = 0.2f;

    [Authored] public Button backButton = null!, renameButton = null!, defaultButton = null!, removeAllButton = null!, autoRoomInButton = null!, enterDormButton = null!;
    [Authored] public Text dormNameText = null!, dormGorgeousText = null!;
    [Authored] public SceneObject defaultDormStar = null!;

    /// <summary>Template of the room buttons.</summary>
    [Authored] public DormButtonUI dormBtnTemplate = null!;

    /// <summary>Shadows under the residents, one for each place in the room.</summary>
    [Authored] public SceneObject[] shadows = null!;

    /// <summary>Names and fatigue of the residents, one for each place in the room.</summary>
    [Authored] public DormCharacterUI[] dormCharUIList = null!;

    /// <summary>Image of all residents.</summary>
    [Authored] public DisplayedCharacters residentImage = null!;

    /// <summary>
    /// The index of a button is the index of its room in DormList, including places for rooms that
    /// the player can still buy.
    /// </summary>
    Rows<DormButtonUI> dormBtnUIList = null!;

    public override void Initialize(SceneObject? setRootUI, DormUIControl? setUIControl)
    {
        base.Initialize(setRootUI, setUIControl);
        backButton.Clicked = () => uiControl.Back();
        renameButton.Clicked = () => uiControl.Rename();
        defaultButton.Clicked = () => uiControl.SetAsDefaultDorm();
        removeAllButton.Clicked = () => uiControl.RemoveAll();
        autoRoomInButton.Clicked = () => uiControl.AutoRoomIn();
        enterDormButton.Clicked = () => uiControl.EnterDorm();
        residentImage.Clicked = unit => uiControl.ChangeCharacter(unit);
        // The button on a card passes NoUnit, so the chosen unit is added and nobody moves out. A
        // tap on a resident's image passes that unit, which is then replaced.
        foreach (var card in dormCharUIList) card.changeCharBtn.Clicked = () => uiControl.ChangeCharacter(DormUIControl.NoUnit);
        dormBtnUIList = new(dormBtnTemplate);
        foreach (var room in Enumerable.Range(0, Rooms.DormCollection.DormCountMax))
        {
            var button = dormBtnUIList.Add();
            // Object names count from 1, while room indexes count from 0: index 0 becomes Room1.
            button.Object.Name = $"Room{room + 1}";
            button.button.Clicked = () => uiControl.SelectRoom(room);
        }
    }

    public void RefreshDormUI()
    {
        var (rooms, room) = (Rooms.DormCollection, Rooms.CurrentDorm);
        (dormNameText.Value, dormGorgeousText.Value) = (room.dormName ?? "", $"{room.gorgeous}");
        defaultDormStar.ActiveSelf = room.dormID == rooms.DefaultDormID;
        // The button to set the default room is hidden while the star shows that this room is the
        // default already.
        defaultButton.Object.ActiveSelf = !defaultDormStar.ActiveSelf;
        // Past the owned rooms, ElementAtOrDefault returns null, and the button shows a room for
        // sale. With four rooms, this starts at index 4.
        for (var index = 0; index < dormBtnUIList.Count; index++)
            dormBtnUIList[index].SetUpUI(rooms.DormList.ElementAtOrDefault(index), index == room.dormID, index == uiControl.ReturnRoom);
    }

    /// <summary>Loads and shows the residents of the selected room.</summary>
    public async Task RefreshCharacterUI()
    {
        var residents = Rooms.CurrentDorm.characterList;
        // Must come before the loop, because the cards read the fatigue of each unit.
        Tools.UpdateFatigue(residents);
        foreach (var (index, card) in dormCharUIList.Index())
        {
            // A free place yields the ID 0, which is NoUnit. The lookup then returns null, and the
            // card shows its lantern.
            card.SetUpUI(User.SabrelNetwork.SabrelDict.GetValueOrDefault(residents.ElementAtOrDefault(index)));
            shadows[index].ActiveSelf = index < residents.Count;
        }
        var models = Core.GetSystem<DormCharacterModelSystem>()!;
        await models.RefreshDisplayedList(residents);
        // The player can leave the screen while the models load; in that case, don't show them.
        if (IsDestroyed || !IsVisible()) return;
        models.ShowCurrentDisplayedCharacter(show: true);
        // Start from transparent, so that the new image fades in.
        residentImage.picture.Alpha = 0;
        residentImage.picture.FadeTo(1, AppearSeconds);
    }

    /// <summary>Swings the button of a room as a reaction to a tap.</summary>
    public void Swing(int room) => dormBtnUIList[room].Swing();
}
