using Kelto.MainScene;
using Kelto.ShopScene;

namespace Kelto.DormScene;

/// <summary>
/// Lets the player see to her rooms: what they are called, who lives there, and which of them opens first. The chosen room is the one on show.
/// The server hears of all this when she leaves.
/// </summary>
public sealed class DormUIControl : UIControl<DormUI>
{
    public const long Nobody = 0;

    const int CHARACTER_NUMBER_MAX = 5, LongestName = 10;

    [Authored] public DormUI dormUIView = null!;

    Task choosing = Task.CompletedTask;

    /// <summary>The room from which the player has come, and to which the way back leads.</summary>
    public int Home { get; private set; }

    protected override DormUI View => dormUIView;

    static ResourcesUIControl Purse => Dialogs.m_resourcesUIControl;

    static DormCharacterModelSystem Models => Core.GetSystem<DormCharacterModelSystem>()!;

    static Dictionary<long, Sabrel> Units => User.SabrelNetwork.SabrelDict;

    static List<long> Residents => Rooms.CurrentDorm.characterList;

    public override void ShowUI(EventArgs? e)
    {
        Home = Rooms.CurrentDorm.dormID;
        Models.ShowCurrentCharacter(show: false, reset: true);
        base.ShowUI(e);
        ShowPurse().Forget();
        Refresh();
    }

    public override void HideUI(Action? completeAction)
    {
        if (View.IsVisible())
        {
            Purse.HideResourcesUI();
            Models.ShowCurrentCharacter(show: true, reset: false);
        }
        base.HideUI(completeAction);
    }

    /// <summary>Turns to a room, or to the purchase of one more.</summary>
    public void Choose(int room)
    {
        if (room >= Rooms.DormCollection.DormList.Count)
        {
            Rooms.OpenPopOutUI(Rooms.buyDormUI, null);
            return;
        }
        View.Swing(room);
        if (room == Rooms.CurrentDorm.dormID) return;
        choosing = Rooms.SetCurrentDorm(room);
        Refresh();
    }

    /// <summary>She has one more room now, and looks at it at once.</summary>
    public void RefreshAfterBuyDorm()
    {
        Purse.RefreshInfo();
        AudioController.Instance?.PlaySE("reward").Forget();
        Choose(Rooms.DormCollection.DormList.Count - 1);
    }

    public void Rename()
    {
        var room = Rooms.CurrentDorm;
        Dialogs.OpenInputFieldUI(new InputRequest(Tools.GetSystemText(SystemText.NameDorm), LongestName, name =>
        {
            // Without a name it is called like any new room.
            room.dormName = name == "" ? new DormData().dormName : name;
            View.RefreshDormUI();
        }) { Text = room.dormName ?? "", CanBeEmpty = true });
    }

    public void SetAsDefaultDorm()
    {
        Rooms.DormCollection.DefaultDormID = Home = Rooms.CurrentDorm.dormID;
        View.RefreshDormUI();
    }

    public void RemoveAll()
    {
        Residents.Clear();
        Refresh();
    }

    /// <summary>Fills the room anew with those who need it most, of each character one.</summary>
    public void AutoRoomIn()
    {
        Tools.UpdateFatigue();
        var elsewhere = Rooms.DormCollection.DormList.Where(static room => room != Rooms.CurrentDorm).SelectMany(static room => room.characterList).ToHashSet();
        var homeless = Units.Values.Where(unit => !elsewhere.Contains(unit.ID));
        var neediest = homeless.OrderByDescending(static unit => unit.Fatigue).DistinctBy(static unit => unit.PresetID).Take(CHARACTER_NUMBER_MAX);
        Rooms.CurrentDorm.characterList = [.. neediest.Select(static unit => unit.ID)];
        if (Residents.Count == 0) GameManager.GetInstance()!.OpenSystemRemindUI("大家都有房間住了");
        Refresh();
    }

    /// <summary>Lets the player choose who is to live here.</summary>
    /// <param name="replaced">Whoever leaves for her, or <see cref="Nobody"/>.</param>
    public void ChangeCharacter(long replaced) => Rooms.OpenPopOutUI(Rooms.characterListUI!, new CharacterListUIEventArgs(CallCharacterUI.Dorm)
    {
        OnClickAction = (unit, _) => SelectCharacter(unit, replaced),
        ReturnBtnAction = CloseCharacterListUI,
        isShowRemoveBtn = replaced != Nobody,
        RemoveAction = () =>
        {
            Residents.Remove(replaced);
            CloseCharacterListUI();
        },
        isShowSelectedSBIDsIndex = true,
        ShowSelectedSBIDs = [.. Residents],
    });

    public void Back() => GoTo(Home).Forget();

    public void EnterDorm() => GoTo(Rooms.CurrentDorm.dormID).Forget();

    void SelectCharacter(long unit, long replaced)
    {
        if (unit == replaced)
        {
            CloseCharacterListUI();
            return;
        }
        if (Residents.Exists(other => other != unit && Units[other].PresetID == Units[unit].PresetID))
        {
            Dialogs.OpenDialogMini("房間內已有相同角色");
            return;
        }
        if (Rooms.DormCollection.DormList.Find(room => room != Rooms.CurrentDorm && room.characterList.Contains(unit)) is not { } home)
        {
            MoveIn(unit, replaced);
            return;
        }
        var name = SabrelPreset.Instance.Find(Units[unit].PresetID)?.name;
        Dialogs.OpenDialog2Button(Tools.GetSystemText(SystemText.SystemMessage),
            $"是否要將{name}從{home.dormID + 1}宿舍替換到{Rooms.CurrentDorm.dormID + 1}宿舍？", () => MoveIn(unit, replaced));
    }

    void MoveIn(long unit, long replaced)
    {
        foreach (var room in Rooms.DormCollection.DormList) room.characterList.Remove(unit);
        if (Residents.IndexOf(replaced) is >= 0 and var place) Residents[place] = unit;
        else Residents.Add(unit);
        CloseCharacterListUI();
    }

    void CloseCharacterListUI()
    {
        Rooms.ClosePopOutUI(Rooms.characterListUI!, null);
        // The list has told the menu that the player is there.
        ShortcutSceneManager.GetInstance()?.SetButtonState(null);
        Refresh();
    }

    void Refresh()
    {
        View.RefreshDormUI();
        View.RefreshCharacterUI().Forget();
    }

    /// <summary>Leads into a room, where everybody is at home by then.</summary>
    async Task GoTo(int room)
    {
        Rooms.SaveRooms().Forget();
        await LoadUI.Cover(async () =>
        {
            await choosing;
            await Rooms.EnterRoom(room);
        });
        if (!IsDestroyed) Rooms.ReturnToBaseUI();
    }

    static async Task ShowPurse()
    {
        Purse.RemoveAllResourceObjs();
        Purse.OpenResourcesUI();
        await Purse.AddResourceObj(SpoilType.Currency, (int)Currency.Crystal, TutorialAccessType.Null, Purse.OpenCrystalInfoUI, BuyCrystals);
    }

    /// <summary>Whoever returns from there goes on here.</summary>
    public static void BuyCrystals()
    {
        GameManager.GetInstance()!.LeaveOpen(static () => Rooms.OpenUI(Rooms.dormUI, null));
        ButtonFunctionTools.OpenShopUI();
    }
}
