using Kelto.DormScene.Items.Placement;
using Item = Kelto.DormScene.Items.Item;

namespace Kelto.DormScene;

// How a room is set up and written down.
public sealed partial class PlacementSystem
{
    /// <summary>How long a piece takes to vanish, how much later the next one begins, and how much later the last one, however many there are.</summary>
    const float ShrinkSeconds = 0.15f, SecondsApart = 0.03f, LongestClearing = 0.6f;

    /// <summary>A view begins where the windows do.</summary>
    const float LowWall = 0.28f;

    readonly Latest layout = new();

    /// <summary>The furniture that the room itself consists of, a kind for each <see cref="RoomPart"/>.</summary>
    readonly int[] shell = new int[Enum.GetValues<RoomPart>().Length];

    public static Task<SceneObject?> LoadFurniture(string name)
        => AddressableTools.LoadAssetAsync<SceneObject>(name + ".prefab");

    /// <summary>Sets a room up in place of the one that is there. It comes in one go, so that two that are asked for at once are never mixed.</summary>
    /// <returns>The kinds that are missing: the player has no more of them, or they no longer fit.</returns>
    public async Task<List<int>> SetUpItemPlacement(DormData room)
    {
        List<int> missing = [];
        await layout.Take(LoadTemplates(room.Shell.Concat(room.itemList.Select(static piece => piece.FurnitureID))), templates => missing = Build(room, templates));
        return missing;
    }

    /// <summary>Writes down what stands in the room.</summary>
    public void SaveItemPlacement(DormData data)
        => (data.Shell, data.itemList) = (shell, itemList.ConvertAll(item => item.Describe(grids.IndexOf(item.GridBelongTo!) + 1)));

    /// <summary>Whether the room stands as it was written down. It does not while a piece of it is in hand.</summary>
    public bool IsAsIn(DormData data)
    {
        if (IsItemNeedsBackup) return false;
        var now = new DormData();
        SaveItemPlacement(now);
        return now.Shell.SequenceEqual(data.Shell) && now.itemList.Count == data.itemList.Count && now.itemList.TrueForAll(piece => data.itemList.Exists(piece.Equals));
    }

    /// <summary>Puts all that stands or hangs in the room into storage. The player sees it go, piece by piece.</summary>
    public void ClearRoom()
    {
        if (HeldItem is not null) ModifyRemove();
        var apart = Math.Min(SecondsApart, LongestClearing / Math.Max(itemList.Count, 1));
        foreach (var (index, item) in itemList.ToArray().Index())
        {
            TakeAway(item);
            item.Get<BoxCollider>()!.Enabled = false;
            item.Transform.ScaleTo(0.01f, ShrinkSeconds).After(index * apart).With(Ease.InCubic).Then(item.Object.Destroy);
        }
        Changed.Notify().Forget();
    }

    /// <summary>Gives the room another floor, wall, view or corridor. False where there is no such thing, or something else was wanted meanwhile.</summary>
    public async Task<bool> ChangeBG(int modelID)
    {
        if (FurniturePreset.Instance.Find(modelID) is not { Part: not null } row) return false;
        var isChanged = false;
        await wanted.Take(LoadFurniture(row.prefab), template =>
        {
            if (template is null) return;
            SetPart(row, template);
            isChanged = true;
            Changed.Notify().Forget();
        });
        return isChanged;
    }

    /// <summary>Lowers the walls, without what hangs there, so that the view is seen above them, or lets all be as it was. The room has them all the while.</summary>
    public void LowerWalls(bool areLow)
    {
        background.Child(nameof(RoomPart.Wall))!.Transform.LocalScale = new Vector3(1, areLow ? LowWall : 1, 1);
        foreach (var item in itemList.Where(static item => item.GridBelongTo!.IsWall)) item.Object.ActiveSelf = !areLow;
    }

    static async Task<Dictionary<int, SceneObject>> LoadTemplates(IEnumerable<int> kinds)
    {
        var rows = FurniturePreset.Instance.FindAll(kinds.Distinct()).ToList();
        var templates = await Task.WhenAll(rows.Select(static row => LoadFurniture(row.prefab)));
        return rows.Zip(templates).Where(static load => load.Second is not null).ToDictionary(static load => load.First.ID, static load => load.Second!);
    }

    List<int> Build(DormData room, Dictionary<int, SceneObject> templates)
    {
        if (HeldItem is not null) ModifyRemove();
        Store(itemList);
        var (stored, missing) = (GetUnDeployed(), new List<int>());
        foreach (var id in room.Shell.Except(shell)) Use(id, (row, template) =>
        {
            if (row.Part is not null) SetPart(row, template);
            return row.Part is not null;
        });
        // What carries others comes first.
        foreach (var piece in room.itemList.OrderBy(static piece => piece.sStackLayer))
            Use(piece.FurnitureID, (row, template) => row.Part is null && Place(piece, row, template));
        Changed.Notify().Forget();
        return missing;

        void Use(int id, Func<FurniturePreset, SceneObject, bool> place)
        {
            if (templates.TryGetValue(id, out var template) && stored.GetValueOrDefault(id) > 0 && place(FurniturePreset.Instance.Find(id)!, template))
                stored[id]--;
            else missing.Add(id);
        }
    }

    bool Place(FurnitureData piece, FurniturePreset row, SceneObject template)
    {
        if (grids.ElementAtOrDefault(piece.grid - 1) is not { } grid) return false;
        var item = Create(row, template);
        if (grid.IsWall) item.itemFace = grid.face;
        else
            for (var turns = 0; turns < 4 && item.itemFace != piece.sFace; turns++) item.Turn();
        if (grid.Fits(piece.sGridPosition, item) != FitStatus.Fits)
        {
            item.Object.DestroyNow();
            return false;
        }
        item.Remember(piece);
        item.StandOn(grid, piece.sGridPosition);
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
        var own = template.Copy(background);
        own.Name = part.ToString();
        if (part == RoomPart.Wall) TakeWall(own.Get<Item>()!);
    }

    /// <summary>A wall says where pieces may hang. Those that no longer can go into storage.</summary>
    void TakeWall(Item wall)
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
            TakeAway(item);
            item.Object.DestroyNow();
        }
    }

    void TakeAway(Item item)
    {
        item.GridBelongTo!.Clear(item);
        itemList.Remove(item);
    }
}
