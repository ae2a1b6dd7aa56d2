using Kelto.DormScene.Items.Placement;
using Item = Kelto.DormScene.Items.Item;

namespace Kelto.DormScene;

// Loads and saves furniture layouts.
public sealed partial class PlacementSystem
{
    /// <summary>Duration of the animation when a furniture item disappears, in seconds.</summary>
    const float ShrinkDuration = 0.15f;

    /// <summary>Delay between two items when the room is cleared, in seconds.</summary>
    const float ClearInterval = 0.03f;

    /// <summary>Maximum delay of the last item when the room is cleared, in seconds. With many items, the delay between them is shorter.</summary>
    const float MaxClearDelay = 0.6f;

    /// <summary>Height of the lowered walls, as a fraction of their normal height. The background view begins at the lower edge of the windows.</summary>
    const float LowWallScale = 0.28f;

    readonly LatestLoad latestLayout = new();

    /// <summary>IDs of the current floor, wall, background view and corridor, in the order of <see cref="RoomPart"/>.</summary>
    readonly int[] shell = new int[Enum.GetValues<RoomPart>().Length];

    public static Task<SceneObject?> LoadFurniture(string name)
        => AddressableTools.LoadAssetAsync<SceneObject>(name + ".prefab");

    /// <summary>Replaces the current layout. Of several simultaneous calls, only the last one takes effect.</summary>
    /// <returns>IDs of the furniture that is missing, because the player does not own enough or because it does not fit.</returns>
    public async Task<List<int>> SetUpItemPlacement(DormData room)
    {
        List<int> missing = [];
        await latestLayout.Run(LoadTemplates(room.Shell.Concat(room.itemList.Select(static saved => saved.FurnitureID))), templates => missing = BuildRoom(room, templates));
        return missing;
    }

    /// <summary>Writes the current layout to <paramref name="data"/>.</summary>
    public void SaveItemPlacement(DormData data)
        => (data.Shell, data.itemList) = (shell, itemList.ConvertAll(item => item.ToSavedData(grids.IndexOf(item.GridBelongTo!) + 1)));

    /// <summary>
    /// Returns true if the current layout is the same as the saved one. While the player is moving furniture of the room, the result is false.
    /// </summary>
    public bool IsSameAs(DormData data)
    {
        if (IsItemNeedsBackup) return false;
        var current = new DormData();
        SaveItemPlacement(current);
        return current.Shell.SequenceEqual(data.Shell) && current.itemList.Count == data.itemList.Count && current.itemList.TrueForAll(saved => data.itemList.Exists(saved.Equals));
    }

    /// <summary>Moves all furniture to storage, one after the other.</summary>
    public void ClearRoom()
    {
        if (MovingItem is not null) ModifyRemove();
        var delay = Math.Min(ClearInterval, MaxClearDelay / Math.Max(itemList.Count, 1));
        foreach (var (index, item) in itemList.ToArray().Index())
        {
            Remove(item);
            item.Get<BoxCollider>()!.Enabled = false;
            item.Transform.ScaleTo(0.01f, ShrinkDuration).After(index * delay).With(Ease.InCubic).Then(item.Object.Destroy);
        }
        Changed.Notify().Forget();
    }

    /// <summary>
    /// Replaces the floor, wall, background view or corridor. Returns false if the ID is wrong, or if the player selected something else during the load.
    /// </summary>
    public async Task<bool> ChangeBG(int modelID)
    {
        if (FurniturePreset.Instance.Find(modelID) is not { Part: not null } row) return false;
        var isChanged = false;
        await latestRequest.Run(LoadFurniture(row.prefab), template =>
        {
            if (template is null) return;
            SetPart(row, template);
            isChanged = true;
            Changed.Notify().Forget();
        });
        return isChanged;
    }

    /// <summary>
    /// Lowers the walls and hides the furniture on them, so that the player can see the background view; or restores both. The layout does not change.
    /// </summary>
    public void LowerWalls(bool areLow)
    {
        background.Child(nameof(RoomPart.Wall))!.Transform.LocalScale = new Vector3(1, areLow ? LowWallScale : 1, 1);
        foreach (var item in itemList.Where(static item => item.GridBelongTo!.IsWall)) item.Object.ActiveSelf = !areLow;
    }

    static async Task<Dictionary<int, SceneObject>> LoadTemplates(IEnumerable<int> furnitureIDs)
    {
        var rows = FurniturePreset.Instance.FindAll(furnitureIDs.Distinct()).ToList();
        var templates = await Task.WhenAll(rows.Select(static row => LoadFurniture(row.prefab)));
        return rows.Zip(templates).Where(static load => load.Second is not null).ToDictionary(static load => load.First.ID, static load => load.Second!);
    }

    List<int> BuildRoom(DormData room, Dictionary<int, SceneObject> templates)
    {
        if (MovingItem is not null) ModifyRemove();
        Store(itemList);
        var (stored, missing) = (GetUnDeployed(), new List<int>());
        foreach (var id in room.Shell.Except(shell)) Use(id, (row, template) =>
        {
            if (row.Part is not null) SetPart(row, template);
            return row.Part is not null;
        });
        // Place the lower furniture first, because it carries the other items.
        foreach (var saved in room.itemList.OrderBy(static saved => saved.sStackLayer))
            Use(saved.FurnitureID, (row, template) => row.Part is null && PlaceSavedItem(saved, row, template));
        Changed.Notify().Forget();
        return missing;

        void Use(int id, Func<FurniturePreset, SceneObject, bool> tryPlace)
        {
            if (templates.TryGetValue(id, out var template) && stored.GetValueOrDefault(id) > 0 && tryPlace(FurniturePreset.Instance.Find(id)!, template))
                stored[id]--;
            else missing.Add(id);
        }
    }

    bool PlaceSavedItem(FurnitureData saved, FurniturePreset row, SceneObject template)
    {
        if (grids.ElementAtOrDefault(saved.grid - 1) is not { } grid) return false;
        var item = Create(row, template);
        if (grid.IsWall) item.itemFace = grid.face;
        else
            for (var turns = 0; turns < 4 && item.itemFace != saved.sFace; turns++) item.Rotate();
        if (grid.Fits(saved.sGridPosition, item) != FitStatus.Fits)
        {
            item.Object.DestroyNow();
            return false;
        }
        item.SetSavedData(saved);
        item.PlaceOn(grid, saved.sGridPosition);
        itemList.Add(item);
        return true;
    }

    Item Create(FurniturePreset row, SceneObject template)
    {
        var item = template.Copy(furnitures).Get<Item>()!;
        item.preset = row;
        return item;
    }

    void SetPart(FurniturePreset row, SceneObject template)
    {
        var part = row.Part!.Value;
        background.Child(part.ToString())?.DestroyNow();
        shell[(int)part] = row.ID;
        var copy = template.Copy(background);
        copy.Name = part.ToString();
        if (part == RoomPart.Wall) ApplyWall(copy.Get<Item>()!);
    }

    /// <summary>Applies the cells of a new wall on which furniture can hang. Furniture on other cells moves to storage.</summary>
    void ApplyWall(Item wall)
    {
        if (wall.isOutDoorWall) DormRenderSetting.GetInstance()!.SetOutdoorNight();
        else DormRenderSetting.GetInstance()!.SetIndoorNight();
        foreach (var (grid, open) in grids.FindAll(static grid => grid.IsWall).Zip([wall.stackPoints, wall.stackPointsWL, wall.stackPointsWR]))
            Store(grid.AssignStackBase(open));
    }

    void Store(List<Item> items)
    {
        foreach (var item in items.ToArray())
        {
            Remove(item);
            item.Object.DestroyNow();
        }
    }

    void Remove(Item item)
    {
        item.GridBelongTo!.Clear(item);
        itemList.Remove(item);
    }
}
