using Kelto.DormScene.Items.Placement;
using Item = Kelto.DormScene.Items.Item;

namespace Kelto.DormScene;

/// <summary>
/// Contains the furniture of the current room and lets the player move it. It does not update any screen. Screens that show its data register with
/// <see cref="Changed"/>.
/// </summary>
public sealed partial class PlacementSystem : IGameSystem, IUpdatable
{
    /// <summary>Raised after furniture was picked up, added or removed.</summary>
    public readonly ActionObserver Changed = new();

    readonly SceneObject background = Scenes.FindObject("BackGround")!, furnitures = Scenes.FindObject("Furnitures")!;

    /// <summary>Grids for the floor, the carpets, the middle wall, the left wall and the right wall, in this order.</summary>
    readonly List<PlacementGrid> grids = Scenes.FindAll<PlacementGrid>();

    /// <summary>All furniture in the room, except the item being moved.</summary>
    public List<Item> itemList { get; } = [];

    public PlacementMode F_mode { get; private set; }

    /// <summary>The furniture and the parts of the room, grouped by theme ID.</summary>
    public ILookup<int, FurniturePreset> ThemeStatisticsCurrentDorm
        => FurniturePreset.Instance.FindAll(shell).Concat(itemList.Select(static item => item.preset)).ToLookup(static row => row.theme);

    /// <summary>Returns the beauty of the current layout.</summary>
    public int GetGorgeous() => Beauty.Of([.. ThemeStatisticsCurrentDorm.SelectMany(static theme => theme)], FurnitureThemePreset.Instance.Find);

    /// <summary>Returns how many items of each furniture ID are in storage. The furniture being moved counts as stored.</summary>
    public Dictionary<int, int> GetUnDeployed()
    {
        var rooms = DormManager.GetInstance()!;
        var inOtherRooms = rooms.DormCollection.DormList.Where(room => room != rooms.CurrentDorm)
            .SelectMany(static room => room.Shell.Concat(room.itemList.Select(static item => item.FurnitureID)));
        var inThisRoom = shell.Concat(itemList.Select(static item => item.modelID));
        var usedCounts = inOtherRooms.Concat(inThisRoom).CountBy(static id => id).ToDictionary();
        return User.DormNetwork.ItemOwned.ToDictionary(static entry => entry.Key, entry => entry.Value - usedCounts.GetValueOrDefault(entry.Key));
    }

    /// <summary>Changes the editing mode. Furniture being moved returns to its original position.</summary>
    public void ChangeMode(PlacementMode mode)
    {
        latestRequest.Cancel();
        if (MovingItem is not null) ModifyCancel();
        F_mode = mode;
        // Furniture changes often in the editor. Rendering each item alone is then faster than combining their meshes after each change.
        background.GetAbove<MeshBatch>()?.Enabled = mode == PlacementMode.None;
        if (mode == PlacementMode.View) grids.ForEach(static grid => MainThread.WhenIdle(grid.CreateTiles));
        if (mode == PlacementMode.None) Core.GetSystem<InteractSystem>()?.RefreshInteractableFurnitures();
    }

    /// <summary>Loads the particle effect for dust in the background.</summary>
    public Task Initialize()
    {
        ObjectPooling.RegisterParticle(Dust, 1).Forget();
        return Task.CompletedTask;
    }

    public void Release()
    {
        latestRequest.Cancel();
        latestLayout.Cancel();
    }

    public void Update()
    {
        if (moving is not null) UpdateMoving(moving);
        else if (F_mode == PlacementMode.View) HandleTaps();
    }
}
