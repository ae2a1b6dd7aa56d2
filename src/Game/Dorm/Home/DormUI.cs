using Kelto.Networking;

namespace Kelto.DormScene;

/// <summary>The rooms as tallies on a beam, and below it those who live in the chosen one.</summary>
public sealed class DormUI : UIView<DormUIControl>
{
    const float AppearSeconds = 0.2f;

    [Authored] public Button backButton = null!, renameButton = null!, defaultButton = null!, removeAllButton = null!, autoRoomInButton = null!, enterDormButton = null!;
    [Authored] public Text dormNameText = null!, dormGorgeousText = null!;
    [Authored] public SceneObject defaultDormStar = null!;

    /// <summary>Stands where the tallies go.</summary>
    [Authored] public DormButtonUI dormBtnTemplate = null!;

    /// <summary>What those who live there stand on, how they are, and they themselves.</summary>
    [Authored] public SceneObject[] shadows = null!;
    [Authored] public DormCharacterUI[] dormCharUIList = null!;
    [Authored] public DisplayedCharacters people = null!;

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
        people.Clicked = unit => uiControl.ChangeCharacter(unit);
        foreach (var card in dormCharUIList) card.changeCharBtn.Clicked = () => uiControl.ChangeCharacter(DormUIControl.Nobody);
        dormBtnUIList = new(dormBtnTemplate);
        foreach (var room in Enumerable.Range(0, Rooms.DormCollection.DormCountMax))
        {
            var tally = dormBtnUIList.Add();
            tally.Object.Name = $"Room{room + 1}";
            tally.button.Clicked = () => uiControl.Choose(room);
        }
    }

    public void RefreshDormUI()
    {
        var (rooms, room) = (Rooms.DormCollection, Rooms.CurrentDorm);
        (dormNameText.Value, dormGorgeousText.Value) = (room.dormName ?? "", $"{room.gorgeous}");
        defaultDormStar.ActiveSelf = room.dormID == rooms.DefaultDormID;
        defaultButton.Object.ActiveSelf = !defaultDormStar.ActiveSelf;
        for (var index = 0; index < dormBtnUIList.Count; index++)
            dormBtnUIList[index].SetUpUI(rooms.DormList.ElementAtOrDefault(index), index == room.dormID, index == uiControl.Home);
    }

    /// <summary>Lets those who live in the chosen room step forward.</summary>
    public async Task RefreshCharacterUI()
    {
        var residents = Rooms.CurrentDorm.characterList;
        Tools.UpdateFatigue(residents);
        foreach (var (place, card) in dormCharUIList.Index())
        {
            card.SetUpUI(User.SabrelNetwork.SabrelDict.GetValueOrDefault(residents.ElementAtOrDefault(place)));
            shadows[place].ActiveSelf = place < residents.Count;
        }
        var models = Core.GetSystem<DormCharacterModelSystem>()!;
        await models.RefreshDisplayedList(residents);
        if (this == null || !IsVisible()) return;
        models.ShowCurrentDisplayedCharacter(show: true);
        people.picture.Alpha = 0;
        people.picture.FadeTo(1, AppearSeconds);
    }

    /// <summary>Something has come of a tap on a tally.</summary>
    public void Swing(int room) => dormBtnUIList[room].Swing();
}
