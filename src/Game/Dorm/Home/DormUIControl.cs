using Kelto.MainScene;
using Kelto.ShopScene;

namespace Kelto.DormScene;

/// <summary>
/// Lets the player select, rename and buy rooms, change their residents and set the default room. The changes are sent to the server when the player leaves
/// this screen.
/// </summary>
public sealed class DormUIControl : UIControl<DormUI>
{
    public const long NoUnit = 0;

    const int CHARACTER_NUMBER_MAX = 5, MaxNameLength = 10;

    [Authored] public DormUI dormUIView = null!;

    Task loadingRoom = Task.CompletedTask;

    /// <summary>Room that the back button opens: the one that was open before this screen.</summary>
    public int ReturnRoom { get; private set; }

    protected override DormUI View => dormUIView;

    static ResourcesUIControl CurrencyBar => Dialogs.m_resourcesUIControl;

    static DormCharacterModelSystem Models => Core.GetSystem<DormCharacterModelSystem>()!;

    static Dictionary<long, Sabrel> Units => User.SabrelNetwork.SabrelDict;

    static List<long> Residents => Rooms.CurrentDorm.characterList;

    public override void ShowUI(EventArgs? e)
    {
        ReturnRoom = Rooms.CurrentDorm.dormID;
        Models.ShowCurrentCharacter(show: false, reset: true);
        base.ShowUI(e);
        ShowCurrencyBar().Forget();
        Refresh();
    }

    public override void HideUI(Action? completeAction)
    {
        if (View.IsVisible())
        {
            CurrencyBar.HideResourcesUI();
            Models.ShowCurrentCharacter(show: true, reset: false);
        }
        base.HideUI(completeAction);
    }

    /// <summary>Selects a room. If the player does not own it yet, the dialog to buy a room opens.</summary>
    public void SelectRoom(int room)
    {
        if (room >= Rooms.DormCollection.DormList.Count)
        {
            Rooms.OpenPopOutUI(Rooms.buyDormUI, null);
            return;
        }
        View.Swing(room);
        if (room == Rooms.CurrentDorm.dormID) return;
        loadingRoom = Rooms.SetCurrentDorm(room);
        Refresh();
    }

    /// <summary>Selects the new room after a purchase.</summary>
    public void RefreshAfterBuyDorm()
    {
        CurrencyBar.RefreshInfo();
        AudioController.Instance?.PlaySE("reward").Forget();
        SelectRoom(Rooms.DormCollection.DormList.Count - 1);
    }

    public void Rename()
    {
        var room = Rooms.CurrentDorm;
        Dialogs.OpenInputFieldUI(new InputRequest(Tools.GetSystemText(SystemText.NameDorm), MaxNameLength, name =>
        {
            // For an empty input, use the default name.
            room.dormName = name == "" ? new DormData().dormName : name;
            View.RefreshDormUI();
        }) { Text = room.dormName ?? "", CanBeEmpty = true });
    }

    public void SetAsDefaultDorm()
    {
        Rooms.DormCollection.DefaultDormID = ReturnRoom = Rooms.CurrentDorm.dormID;
        View.RefreshDormUI();
    }

    public void RemoveAll()
    {
        Residents.Clear();
        Refresh();
    }

    /// <summary>
    /// Replaces all residents with the most exhausted units that live in no other room. Of several units of the same character, only one moves in.
    /// </summary>
    public void AutoRoomIn()
    {
        Tools.UpdateFatigue();
        var otherResidents = Rooms.DormCollection.DormList.Where(static room => room != Rooms.CurrentDorm).SelectMany(static room => room.characterList).ToHashSet();
        var withoutRoom = Units.Values.Where(unit => !otherResidents.Contains(unit.ID));
        var mostExhausted = withoutRoom.OrderByDescending(static unit => unit.Fatigue).DistinctBy(static unit => unit.PresetID).Take(CHARACTER_NUMBER_MAX);
        Rooms.CurrentDorm.characterList = [.. mostExhausted.Select(static unit => unit.ID)];
        if (Residents.Count == 0) GameManager.GetInstance()!.OpenSystemRemindUI("大家都有房間住了");
        Refresh();
    }

    /// <summary>Lets the player select a unit that moves into the room.</summary>
    /// <param name="replaced">Resident that moves out for the new one, or <see cref="NoUnit"/>.</param>
    public void ChangeCharacter(long replaced) => Rooms.OpenPopOutUI(Rooms.characterListUI!, new CharacterListUIEventArgs(CallCharacterUI.Dorm)
    {
        OnClickAction = (unit, _) => SelectCharacter(unit, replaced),
        ReturnBtnAction = CloseCharacterListUI,
        isShowRemoveBtn = replaced != NoUnit,
        RemoveAction = () =>
        {
            Residents.Remove(replaced);
            CloseCharacterListUI();
        },
        isShowSelectedSBIDsIndex = true,
        ShowSelectedSBIDs = [.. Residents],
    });

    public void Back() => OpenRoom(ReturnRoom).Forget();

    public void EnterDorm() => OpenRoom(Rooms.CurrentDorm.dormID).Forget();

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
        if (Rooms.DormCollection.DormList.Find(room => room != Rooms.CurrentDorm && room.characterList.Contains(unit)) is not { } oldRoom)
        {
            MoveIn(unit, replaced);
            return;
        }
        var name = SabrelPreset.Instance.Find(Units[unit].PresetID)?.name;
        Dialogs.OpenDialog2Button(Tools.GetSystemText(SystemText.SystemMessage),
            $"是否要將{name}從{oldRoom.dormID + 1}宿舍替換到{Rooms.CurrentDorm.dormID + 1}宿舍？", () => MoveIn(unit, replaced));
    }

    void MoveIn(long unit, long replaced)
    {
        foreach (var room in Rooms.DormCollection.DormList) room.characterList.Remove(unit);
        if (Residents.IndexOf(replaced) is >= 0 and var index) Residents[index] = unit;
        else Residents.Add(unit);
        CloseCharacterListUI();
    }

    void CloseCharacterListUI()
    {
        Rooms.ClosePopOutUI(Rooms.characterListUI!, null);
        // The list of units has highlighted its own button in the shortcut menu. Remove the highlight.
        ShortcutSceneManager.GetInstance()?.SetButtonState(null);
        Refresh();
    }

    void Refresh()
    {
        View.RefreshDormUI();
        View.RefreshCharacterUI().Forget();
    }

    /// <summary>Saves the changes and opens a room together with its residents.</summary>
    async Task OpenRoom(int room)
    {
        Rooms.SaveRooms().Forget();
        await LoadUI.Cover(async () =>
        {
            await loadingRoom;
            await Rooms.EnterRoom(room);
        });
        if (!IsDestroyed) Rooms.ReturnToBaseUI();
    }

    static async Task ShowCurrencyBar()
    {
        CurrencyBar.RemoveAllResourceObjs();
        CurrencyBar.OpenResourcesUI();
        await CurrencyBar.AddResourceObj(SpoilType.Currency, (int)Currency.Crystal, TutorialAccessType.Null, CurrencyBar.OpenCrystalInfoUI, BuyCrystals);
    }

    /// <summary>Opens the shop for crystals. When the player returns, this screen opens again.</summary>
    public static void BuyCrystals()
    {
        GameManager.GetInstance()!.ReopenOnReturn(static () => Rooms.OpenUI(Rooms.dormUI, null));
        ButtonFunctionTools.OpenShopUI();
    }
}
