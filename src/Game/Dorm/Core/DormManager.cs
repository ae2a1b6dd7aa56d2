using Kelto.MainScene;

namespace Kelto.DormScene;

/// <summary>The dormitory: it sets the scene up, has the player's rooms, and knows which of them is on show.</summary>
public sealed partial class DormManager : GameSceneManager<DormManager>
{
    const double ListSeconds = 5;

    [Authored] public BaseUIControl baseUI = null!;
    [Authored] public DormUIControl dormUI = null!;
    [Authored] public BuyDormUIControl buyDormUI = null!;
    [Authored] public DormBeautyUIControl dormBeautyUI = null!;
    [Authored] public SetFurnitureUIControl setFurnitureUI = null!;
    [Authored] public ShopUIControl shopUI = null!;

    int currentDormIndex;

    /// <summary>The list in which the player chooses who lives in a room; null until its scene is loaded.</summary>
    public CharacterListUIControl? characterListUI => CharacterListUIControl.GetInstance();

    public bool IsInitDone { get; private set; }

    public DormDataCollection DormCollection { get; private set; } = null!;

    /// <summary>The room on show, as it was last saved.</summary>
    public DormData CurrentDorm => DormCollection.DormList[currentDormIndex];

    /// <summary>What the player can give to those who live here, and how many of each.</summary>
    public Dictionary<int, int> GiftOwned => User.ItemNetwork.ItemDict.Values
        .Where(static item => ItemsPreset.Instance.Find(item.PresetID) is { IsGift: true })
        .GroupBy(static item => item.PresetID).ToDictionary(static kind => kind.Key, static kind => kind.Sum(static item => item.Quantity));

    static DormNetwork Rooms => User.DormNetwork;

    /// <param name="returns">Whether the player comes back from a place to which she went from here. Then she is in the same room.</param>
    public async Task AfterLoadScene(bool returns)
    {
        await MainThread.Until(() => characterListUI != null, ListSeconds);
        await characterListUI!.InitializeAsync(uiCanvasControl, uiCanvasTopControl);

        var view = (await Core.AddSystem<DormCamera>())!;
        view.PlayerCtrlOn = false;
        await Core.AddSystem<DormInputSystem>();
        await Core.AddSystem<DormUISystem>();
        await Core.AddSystem<PathFindingSystem>();
        await Core.AddSystem<PlacementSystem>();
        await Core.AddSystem<InteractSystem>();
        await Core.AddSystem<DormTalkSystem>();
        await Core.AddSystem<DormCharacterModelSystem>();
        await Core.AddSystem<DormEventSystem>();
        DormCollection = Rooms.GetDormDataCollection();

        // Those who live there get ready while it is being furnished.
        var furnishing = SetCurrentDorm(returns ? Rooms.LastRoom : DormCollection.DefaultDormID);
        await Task.WhenAll(furnishing, Core.GetSystem<DormCharacterModelSystem>()!.RefreshCurrentCharacters());
        await WelcomeResidents();

        screens = uiCanvasControl!.GetAllBelow<UIControl>();
        foreach (var screen in screens) screen.Initialize(uiCanvasControl, uiCanvasTopControl);
        await Task.WhenAll(screens.Select(screen => screen.InitializeAsync(uiCanvasControl, uiCanvasTopControl)));
        foreach (var screen in screens) screen.HideUI(null);
        OpenUI(baseUI, null);
        UnsavedChanges.Register(this, () => HasChangedRooms || Rooms.IsPlacementUnanswered, SaveAll);
        IsInitDone = view.PlayerCtrlOn = true;
    }

    /// <summary>Enters a room, which stands as it was last saved.</summary>
    public async Task SetCurrentDorm(int dormID)
    {
        TakeBackUnanswered().Forget();
        currentDormIndex = Rooms.LastRoom = dormID;
        TellMissing(await Core.GetSystem<PlacementSystem>()!.SetUpItemPlacement(CurrentDorm));
        Core.GetSystem<InteractSystem>()!.RefreshInteractableFurnitures();
    }

    /// <summary>Lets those who live in the room on show be at home there.</summary>
    public async Task WelcomeResidents()
    {
        var characters = Core.GetSystem<DormCharacterModelSystem>()!;
        await characters.RefreshCurrentCharacters();
        characters.ShowCurrentCharacter(show: true, reset: true);
        Core.GetSystem<DormEventSystem>()!.RefreshDormEvent().Forget();
    }

    /// <summary>Leads into a room, where everybody is at home by then.</summary>
    public async Task EnterRoom(int dormID)
    {
        if (dormID != currentDormIndex) await SetCurrentDorm(dormID);
        await WelcomeResidents();
    }

    public void ReturnToMainScene() => ButtonFunctionTools.BackToMain();

    protected override void DoAwake() => AudioController.Instance?.SetBeginningBGM(bgm, AudioOrder.Base);

    static void TellMissing(List<int> kinds)
    {
        var counts = FurniturePreset.Instance.FindAll(kinds).CountBy(static row => row.name);
        var names = counts.Select(static kind => kind.Value > 1 ? $"{kind.Key} x{kind.Value}" : kind.Key).ToList();
        if (names.Count > 0) SystemUI.GetInstance()?.OpenDialog1Button("有些傢俱沒擺上", $"{string.Join('、', names)}\n數量不夠，或是那裡已經放不下了。");
    }
}
