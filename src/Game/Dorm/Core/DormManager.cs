using Kelto.MainScene;

namespace Kelto.DormScene;

/// <summary>Opens the dormitory scene and holds the player's rooms.</summary>
public sealed partial class DormManager : GameSceneManager<DormManager>
{
    const double UnitListTimeout = 5;

    [Authored] public BaseUIControl baseUI = null!;
    [Authored] public DormUIControl dormUI = null!;
    [Authored] public BuyDormUIControl buyDormUI = null!;
    [Authored] public DormBeautyUIControl dormBeautyUI = null!;
    [Authored] public SetFurnitureUIControl setFurnitureUI = null!;
    [Authored] public ShopUIControl shopUI = null!;

    int currentDormIndex;

    /// <summary>List in which the player selects a unit that moves into a room; null until its scene is loaded.</summary>
    public CharacterListUIControl? characterListUI => CharacterListUIControl.GetInstance();

    public bool IsInitDone { get; private set; }

    public DormDataCollection DormCollection { get; private set; } = null!;

    /// <summary>Last saved state of the current room.</summary>
    public DormData CurrentDorm => DormCollection.DormList[currentDormIndex];

    /// <summary>Items that the player can give as gifts: preset ID and quantity.</summary>
    public Dictionary<int, int> GiftOwned => User.ItemNetwork.ItemDict.Values
        .Where(static item => ItemsPreset.Instance.Find(item.PresetID) is { IsGift: true })
        .GroupBy(static item => item.PresetID).ToDictionary(static entry => entry.Key, static entry => entry.Sum(static item => item.Quantity));

    static DormNetwork Server => User.DormNetwork;

    /// <summary>Prepares the dormitory after its scene was loaded.</summary>
    /// <param name="isReturning">True if the player returns from another scene that was opened from here. The same room then opens again.</param>
    public async Task AfterLoadScene(bool isReturning)
    {
        await MainThread.Until(() => characterListUI.Exists(), UnitListTimeout);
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
        DormCollection = Server.GetDormDataCollection();

        // Load the characters at the same time as the furniture.
        var furnishing = SetCurrentDorm(isReturning ? Server.LastRoom : DormCollection.DefaultDormID);
        await Task.WhenAll(furnishing, Core.GetSystem<DormCharacterModelSystem>()!.RefreshCurrentCharacters());
        await ShowResidents();

        screens = uiCanvasControl!.GetAllBelow<UIControl>();
        foreach (var screen in screens) screen.Initialize(uiCanvasControl, uiCanvasTopControl);
        await Task.WhenAll(screens.Select(screen => screen.InitializeAsync(uiCanvasControl, uiCanvasTopControl)));
        foreach (var screen in screens) screen.HideUI(null);
        OpenUI(baseUI, null);
        UnsavedChanges.Register(this, () => HasUnsavedRooms || Server.IsPlacementUnanswered, SaveAll);
        IsInitDone = view.PlayerCtrlOn = true;
    }

    /// <summary>Opens a room with its last saved layout. Call <see cref="ShowResidents"/> to show its residents.</summary>
    public async Task SetCurrentDorm(int dormID)
    {
        RevertUnansweredSave().Forget();
        currentDormIndex = Server.LastRoom = dormID;
        ReportMissing(await Core.GetSystem<PlacementSystem>()!.SetUpItemPlacement(CurrentDorm));
        Core.GetSystem<InteractSystem>()!.RefreshInteractableFurnitures();
    }

    /// <summary>Shows the residents of the current room and updates their event bubbles.</summary>
    public async Task ShowResidents()
    {
        var characters = Core.GetSystem<DormCharacterModelSystem>()!;
        await characters.RefreshCurrentCharacters();
        characters.ShowCurrentCharacter(show: true, reset: true);
        Core.GetSystem<DormEventSystem>()!.RefreshDormEvent().Forget();
    }

    /// <summary>Opens a room together with its residents.</summary>
    public async Task EnterRoom(int dormID)
    {
        if (dormID != currentDormIndex) await SetCurrentDorm(dormID);
        await ShowResidents();
    }

    public void ReturnToMainScene() => ButtonFunctionTools.BackToMain();

    protected override void DoAwake() => AudioController.Instance?.SetBeginningBGM(bgm, AudioOrder.Base);

    static void ReportMissing(List<int> furnitureIDs)
    {
        var counts = FurniturePreset.Instance.FindAll(furnitureIDs).CountBy(static row => row.name);
        var names = counts.Select(static entry => entry.Value > 1 ? $"{entry.Key} x{entry.Value}" : entry.Key).ToList();
        if (names.Count > 0) SystemUI.GetInstance()?.OpenDialog1Button("有些傢俱沒擺上", $"{string.Join('、', names)}\n數量不夠，或是那裡已經放不下了。");
    }
}
