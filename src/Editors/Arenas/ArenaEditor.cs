using Kelto.AssetMenu;

namespace Kelto.Editors;

/// <summary>Arena editor. The author places the objects and the starting positions of an arena, and sets its battle camera.</summary>
public sealed partial class ArenaEditor : Tool
{
    readonly LatestLoad opening = new();
    OpenArena? arena;
    IReadOnlyList<(string Name, string Title)> all = [];

    [Authored] public Dropdown arenas = null!;
    [Authored] public Button export = null!;

    public OpenArena? Arena => arena;

    public override bool HasChanges
    {
        get
        {
            Spread();
            return arena?.HasChanges == true;
        }
    }

    public override async Task<bool> Save()
    {
        if (arena is null || IsBusy) return false;
        InputField.Focused?.Leave();
        Spread();
        if (!await Cover(arena.Store)) return false;
        if (IsRunning) foot.Say("存好了，下一場戰鬥就是這個樣子。");
        return true;
    }

    /// <summary>Updates the list of arenas. Reloads the open arena if its files have changed and the author has no unsaved changes.</summary>
    protected override void OnContentRenewed()
    {
        // Keep the open arena in the list even if its file was deleted. Without it, the list would show another arena as selected.
        all = [.. OpenArena.FindAll().UnionBy(all.Where(one => one.Name == arena?.Name), static one => one.Name)];
        ShowArenas();
        if (arena is { HasChanges: false, IsOutdated: true }) Open(arena.Name).Forget();
    }

    public Task Open(string name) => opening.Run(OpenArena.Load(name), record =>
    {
        // Do not replace changes that the author has made in the same arena during the load.
        if (record is not null && IsRunning && !(name == arena?.Name && HasChanges)) Show(record);
    });

    protected override void OnStarted()
    {
        InitScene();
        InitList();
        InitChosen();
        export.Clicked = () => Export().Forget();
        arenas.Changed = number => OpenOther(all[number].Name).Forget();
        all = OpenArena.FindAll();
        Prepare().Forget();
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        export.Interactable = arena is not null;
        if (arena is null) return;
        UpdateChosen();
        ChooseByClick();
        RefreshList();
    }

    protected override void OnDestroyed() => picture?.Destroy();

    void Show(CompletedBSAssetMenu record)
    {
        // After a reload of the same arena, select the same object again. Its title alone is not enough to find it, because both sides have a position called
        // "1 號位".
        var before = arena?.Name == record.Name && chosen is { } thing ? (thing.Title, thing.Part, IndexOf(thing)) : default;
        Choose(null);
        preview.Release();
        arena?.Close();
        arena = new OpenArena(record);
        var places = arena.Root.Child("Characters")!;
        preview.SetupCharacter(CompletedBSAssetMenu.FindSBsRootTransform(places), CompletedBSAssetMenu.FindEnemysRootTransform(places));
        foreach (var camera in arena.CameraManager.GetAllBelow<Camera>()) camera.Target = picture;
        ShowArenas();
        FillList();
        Choose(arena.Things.FirstOrDefault(thing => (thing.Title, thing.Part, IndexOf(thing)) == before));

        int IndexOf(ArenaThing thing) => arena!.Things.Where(other => other.Part == thing.Part).TakeWhile(other => other != thing).Count();
    }

    async Task Prepare()
    {
        await Task.WhenAll(preview.Initialize(), UtilityPreset.Instance.InitializeAsync());
        if (IsRunning && arena is null && all.Count > 0) await Open(all[0].Name);
    }

    async Task OpenOther(string name)
    {
        if (name == arena?.Name) return;
        if (await MayLeave()) await Open(name);
        else ShowArenas();
    }

    void ShowArenas()
    {
        arenas.Options = [.. all.Select(static one => $"{one.Title}　{one.Name}")];
        arenas.SetQuietly(all.Index().FirstOrDefault(one => one.Item.Name == arena?.Name).Index);
    }

    /// <summary>
    /// Exports the arena and the objects on which units can stand for the duel server, which runs battles between players. If the folder of its files is not
    /// known, the author is asked for it.
    /// </summary>
    async Task Export()
    {
        if (!Directory.Exists(Settings.GetText(BSEditorJsonExporter.FolderSetting)))
        {
            if (await Questions.AskFolder("對戰伺服器的資料夾") is not { } folder || !IsRunning) return;
            Settings.Set(BSEditorJsonExporter.FolderSetting, folder);
        }
        var exporter = new BSEditorJsonExporter();
        try
        {
            Directory.CreateDirectory(BSEditorJsonExporter.MapFolder);
            Directory.CreateDirectory(BSEditorJsonExporter.HDOFolder);
            exporter.CreatBSJsonFile(arena!.Root, arena.Name);
            foreach (var height in arena.Things.Where(static thing => thing.Part == ArenaPart.Heights).DistinctBy(static thing => thing.Object.Name))
                exporter.CreatHDOJsonFile(height.Object, height.Object.Name);
            foot.Say($"匯出到 {BSEditorJsonExporter.MapFolder}");
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            await Questions.Tell("沒有匯出", exception.Message);
        }
    }
}
