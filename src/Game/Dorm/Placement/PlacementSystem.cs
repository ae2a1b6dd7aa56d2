using Kelto.DormScene.Items.Placement;
using Item = Kelto.DormScene.Items.Item;

namespace Kelto.DormScene;

/// <summary>
/// Knows what stands in the room that is on show, and moves it about while the player furnishes. It knows no screen: whoever shows something of it
/// registers with <see cref="Changed"/>.
/// </summary>
public sealed partial class PlacementSystem : IGameSystem, IUpdatable
{
    /// <summary>Told when something has been taken in hand, has come or has gone.</summary>
    public readonly ActionObserver Changed = new();

    readonly SceneObject background = Scenes.FindObject("BackGround")!, furnitures = Scenes.FindObject("Furnitures")!;

    /// <summary>The floor, where carpets lie, the middle, the left and the right wall.</summary>
    readonly List<PlacementGrid> grids = Scenes.FindAll<PlacementGrid>();

    /// <summary>What stands in the room, whatever is in hand not included.</summary>
    public List<Item> itemList { get; } = [];

    public PlacementMode F_mode { get; private set; }

    /// <summary>All that the room consists of and that stands there, by its theme.</summary>
    public ILookup<int, FurniturePreset> ThemeStatisticsCurrentDorm
        => FurniturePreset.Instance.FindAll(shell).Concat(itemList.Select(static item => item.preset)).ToLookup(static row => row.theme);

    /// <summary>How beautiful the room is as it stands.</summary>
    public int GetGorgeous() => Beauty.Of([.. ThemeStatisticsCurrentDorm.SelectMany(static theme => theme)], FurnitureThemePreset.Instance.Find);

    /// <summary>How many of each kind lie in storage. What is in hand does, until it is put down.</summary>
    public Dictionary<int, int> GetUnDeployed()
    {
        var rooms = DormManager.GetInstance()!;
        var elsewhere = rooms.DormCollection.DormList.Where(room => room != rooms.CurrentDorm)
            .SelectMany(static room => room.Shell.Concat(room.itemList.Select(static piece => piece.FurnitureID)));
        var here = shell.Concat(itemList.Select(static item => item.modelID));
        var used = elsewhere.Concat(here).CountBy(static id => id).ToDictionary();
        return User.DormNetwork.ItemOwned.ToDictionary(static kind => kind.Key, kind => kind.Value - used.GetValueOrDefault(kind.Key));
    }

    /// <summary>Begins to furnish, or ends it. What is in hand goes back to where it was.</summary>
    public void ChangeMode(PlacementMode mode)
    {
        wanted.Drop();
        if (HeldItem is not null) ModifyCancel();
        F_mode = mode;
        // While much is moved about, putting the shapes together anew each time would take longer than drawing them one by one.
        background.GetAbove<MeshBatch>()?.Enabled = mode == PlacementMode.None;
        if (mode == PlacementMode.View) grids.ForEach(static grid => MainThread.WhenIdle(grid.MakeTiles));
        if (mode == PlacementMode.None) Core.GetSystem<InteractSystem>()?.RefreshInteractableFurnitures();
    }

    /// <summary>Nobody waits for the dust.</summary>
    public Task Initialize()
    {
        ObjectPooling.RegisterParticle(Dust, 1).Forget();
        return Task.CompletedTask;
    }

    public void Release()
    {
        wanted.Drop();
        layout.Drop();
    }

    public void Update()
    {
        if (hand is not null) Carry(hand);
        else if (F_mode == PlacementMode.View) WatchTaps();
    }
}
