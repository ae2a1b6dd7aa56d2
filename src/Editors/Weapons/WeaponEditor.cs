/*
 * Shows one weapon on a turntable and lets the author try materials and effects on it before
 * saving them as a skin. Open loads a weapon and makes it current; Take then sets the tried
 * material and effect, rebuilds the model and redraws the choices. Nothing is written until Store,
 * which opens the saved skin again so that the stored record and the tried values agree. Loads can
 * outlast the tool, so IsRunning is checked after waiting.
 */
using RTE.CharacterEditor;

namespace Kelto.Editors;

/// <summary>
/// Editor for weapon skins. The author selects a weapon, looks at it from all sides, and gives it another material and an effect.
/// The character editor defines which characters use the skin.
/// </summary>
public sealed class WeaponEditor : Tool
{
    /// <summary>
    /// The margin leaves room around the weapon: a height of 1 is framed as 1.35. The least size
    /// keeps the camera from coming too close to a tiny model or one without a renderer: 0.5
    /// becomes 0.675.
    /// </summary>
    const float DegreesPerSecond = 45, Margin = 1.35f, LeastSize = 0.5f;

    readonly CharacterFactory factory = new();
    readonly LatestLoad opening = new();
    ILookup<string, KnownLook> holders = Array.Empty<KnownLook>().ToLookup(static look => look.Key);
    Material[] allMaterials = [];
    SceneObject[] allEffects = [];
    Rows<WeaponRow> weapons = null!, skins = null!, materials = null!, effects = null!;

    /// <summary>
    /// The wanted name is set as soon as a weapon is asked for, the other only when its load has
    /// succeeded. Between the two, the old weapon is still the one shown and saved.
    /// </summary>
    string weapon = "", wanted = "";
    /// <summary>
    /// The record as loaded. It stays untouched while the author tries things, because HasChanges
    /// compares against it and Store hands it over as the version to replace.
    /// </summary>
    WeaponCompleteAssetMenu? stored;
    Material? ownMaterial, material;
    SceneObject? effect;
    SceneObject? model;

    [Authored] public Camera view = null!;
    [Authored] public Transform turntable = null!;
    [Authored] public Text key = null!;
    [Authored] public Button delete = null!;
    [Authored] public WeaponRow weaponRow = null!;
    [Authored] public WeaponRow skinRow = null!;
    [Authored] public Button add = null!;
    [Authored] public WeaponRow materialRow = null!;
    [Authored] public WeaponRow effectRow = null!;
    [Authored] public Toggle turns = null!;
    [Authored] public Toggle turnsLeft = null!;
    [Authored] public Button lookAnew = null!;

    /// <summary>
    /// Compares references, so choosing the first material again after trying another counts as
    /// unchanged.
    /// </summary>
    public override bool HasChanges => stored is not null && (material != stored.weaponMaterials || effect != stored.effect);

    /// <summary>Saves the open skin. If the original weapon is open, the changes are saved as a new skin.</summary>
    public override Task<bool> Save() => Store(WeaponFolder.IsSkin(weapon) ? weapon : WeaponFolder.NameNext(weapon));

    /// <summary>Reloads the weapon if it has no unsaved changes, because another tool can have changed it.</summary>
    protected override void OnContentRenewed()
    {
        if (!HasChanges) Refresh().Forget();
    }

    public Task Open(string name)
    {
        wanted = name;
        return opening.Run(Tools.WhenAll(WeaponFolder.Load(name), WeaponFolder.LoadOwnMaterial(WeaponFolder.ShapeOf(name))), found =>
        {
            // A weapon that is missing or has no prefab leaves the current one open. Rebuild
            // relies on this check when it uses the prefab without testing it.
            if (found.Item1 is not { weaponBaseAssetMenu.basePrefab: not null } record || !IsRunning) return;
            // Must be worked out before the next line overwrites the current name. The camera is
            // placed again only for another model, so going from sword to sword_01 keeps the
            // author's view; at the start the name is empty, so the first weapon is always aimed
            // at.
            var isOther = WeaponFolder.ShapeOf(name) != WeaponFolder.ShapeOf(weapon);
            (weapon, stored, ownMaterial) = (name, record, found.Item2);
            key.Value = name;
            ShowWeapons();
            Take(record.weaponMaterials, record.effect);
            if (isOther) Aim();
        });
    }

    protected override void OnStarted()
    {
        (weapons, skins, materials, effects) = (new(weaponRow), new(skinRow), new(materialRow), new(effectRow));
        // Makes a new skin even if a skin is open, unlike Save, which replaces the open one. With
        // sword_01 open and 02 free, this stores sword_02.
        add.Clicked = () => Store(WeaponFolder.NameNext(WeaponFolder.ShapeOf(weapon))).Forget();
        delete.Clicked = () => Delete().Forget();
        lookAnew.Clicked = Aim;
        // Switching the turning on or off puts the weapon back to its front.
        turns.Changed = _ => turntable.LocalRotation = Quaternion.Identity;
        Refresh().Forget();
    }

    protected override void OnUpdate()
    {
        RTECamera.Update();
        base.OnUpdate();
        delete.Interactable = WeaponFolder.IsSkin(weapon);
        add.Interactable = lookAnew.Interactable = stored is not null;
        // Scaled by the time of the frame, so a full turn takes 8 seconds at any frame rate.
        if (turns.IsOn) turntable.LocalRotation *= Angles.AroundAxis(Vector3.UnitY, (turnsLeft.IsOn ? 1 : -1) * DegreesPerSecond * Clock.Delta);
    }

    async Task Refresh()
    {
        if (RunTimeEditor.IsReleased) return;
        (holders, allMaterials, allEffects) = (await WeaponFolder.FindHolders(), await WeaponFolder.LoadMaterials(), await WeaponFolder.LoadEffects());
        // Checked again because the author may have tried something while the lists were loading;
        // opening now would throw that away.
        if (!IsRunning || HasChanges) return;
        // The skin or the weapon may have been deleted: open the first one that still exists.
        var all = WeaponFolder.FindAll();
        // Tries the wanted name, then its model, then the others in order: if sword_03 is gone,
        // sword opens. At the start the wanted name is empty and matches nothing, so the first
        // weapon opens.
        await Open(all.Prepend(WeaponFolder.ShapeOf(wanted)).Prepend(wanted).First(all.Contains));
    }

    async Task Choose(string name)
    {
        // The open weapon is not loaded again, and unsaved work is asked about first. The tool can
        // close during that question, hence the last check.
        if (name != weapon && await MayLeave() && IsRunning) await Open(name);
    }

    Task<bool> Store(string skin) => Cover(async () =>
    {
        if (stored is null) return false;
        var isNew = skin != weapon;
        var record = new WeaponCompleteAssetMenu { weaponBaseAssetMenu = stored.weaponBaseAssetMenu, weaponMaterials = material, effect = effect };
        // A new skin passes null, which creates a file; otherwise the loaded record is passed, and
        // the values replace those in the existing file.
        if (!await WeaponFolder.Store(skin, record, isNew ? null : stored)) return false;
        // The file is already written, so this counts as success even though the tool has closed.
        if (!IsRunning) return true;
        await Open(skin);
        foot.Say(isNew ? $"{skin} 存好了。要給誰拿，請到角色工具的「武器」選它。" : "存好了，遊戲裡已經換成新的。");
        return true;
    });

    async Task Delete()
    {
        // Kept in a local, because another weapon may be opened during the waits below, and the
        // one that was asked about must be the one deleted.
        var name = weapon;
        // Reads the holders afresh instead of using the list from the last refresh, since a
        // character may have taken the weapon since then.
        if ((await WeaponFolder.FindHolders())[name].FirstOrDefault() is { } holder)
        {
            await Questions.Tell("系統訊息", $"{holder.Name}正拿著 {name}，請先到角色工具換一把。");
            return;
        }
        if (!await Questions.Ask("系統訊息", $"確定要刪除檔案: {name}", losesWork: true) || !IsRunning || !await Cover(() => WeaponFolder.Delete(name)) || !IsRunning) return;
        // The skin no longer exists, so its model takes its place.
        await Open(WeaponFolder.ShapeOf(name));
    }

    /// <summary>
    /// Every choice comes through here, so model and rows stay in step. The rows are needed too: a
    /// clicked row sets its toggle back and is marked only when it is built anew.
    /// </summary>
    void Take(Material? taken, SceneObject? drifting)
    {
        (material, effect) = (taken, drifting);
        Rebuild();
        ShowChoices();
    }

    /// <summary>Builds the weapon as in battles, and shows it upright.</summary>
    void Rebuild()
    {
        // Removed at once, so that the old model does not stand inside the new one.
        model.OrNull()?.DestroyNow();
        model = factory.CreateWeaponGameObject(stored!.weaponBaseAssetMenu!.basePrefab, material, effect, out _)!;
        model.Transform.SetParent(turntable, keepWorld: false);
        model.Transform.LocalRotation = Angles.ToRotation(new Vector3(-90, 0, 0));
        if (factory.GetWeaponRenderer(model) is not { } renderer) foot.Say("Prefab格式錯誤(SkinnedMeshRenderer/MeshRenderer missing)");
        else model.Transform.LocalPosition = -Vector3.UnitY * (renderer.Bounds.Center.Y - turntable.Position.Y);
        if (effect is not null && model.Child("Root/loc_E_Weapon") is null) foot.Say("找不到特效點");
        RunTimeEditor.activeObject = model;
    }

    /// <summary>Places the camera so that the whole weapon is visible between the panels.</summary>
    void Aim()
    {
        var size = MathF.Max(LeastSize, model!.GetBelow<Renderer>()?.Bounds.Size.Y ?? 0) * Margin;
        view.Transform.LocalAngles = new Vector3(8, 0, 0);
        // Steps back until the visible height equals the size: if 0.9 is visible at distance 1, a
        // size of 1.35 needs 1.5. The step to the right, about 6 % of that height, moves the
        // weapon left of the middle. The angles must be set before, because both directions depend
        // on them.
        view.Transform.Position = turntable.Position - view.Transform.Forward * (size / view.GetVisibleHeight(1)) + view.Transform.Right * (size * 66 / 1080);
        RTECamera.Initialize(view);
    }

    void ShowWeapons()
    {
        var shape = WeaponFolder.ShapeOf(weapon);
        weapons.Clear();
        foreach (var name in WeaponFolder.FindShapes())
        {
            // A model's row counts the holders of the model and of all its skins, whereas a skin's
            // row below counts only its own.
            var holding = WeaponFolder.FindSkins(name).Prepend(name).SelectMany(one => holders[one]).ToArray();
            var row = weapons.Add();
            row.Show(name, Say(holding), name == shape, () => Choose(name).Forget());
            row.ShowFace(holding.FirstOrDefault()?.Icon);
        }
        skins.Clear();
        foreach (var name in WeaponFolder.FindSkins(shape).Prepend(shape))
            skins.Add().Show(name == shape ? "原樣" : name, Say(holders[name]), name == weapon, () => Choose(name).Forget());
    }

    void ShowChoices()
    {
        materials.Clear();
        // Removing the material means going back to the model's own one, not to none.
        AddMaterial("移除材質", ownMaterial, material == ownMaterial, () => Take(ownMaterial, effect));
        foreach (var one in allMaterials) AddMaterial(Path.GetFileNameWithoutExtension(one.Name), one, one == material, () => Take(one, effect));
        effects.Clear();
        effects.Add().Show("清除特效", "", effect is null, () => Take(material, null));
        foreach (var one in allEffects) effects.Add().Show(one.Name, "", one == effect, () => Take(material, one));
    }

    void AddMaterial(string name, Material? shown, bool isChosen, Action take)
    {
        var row = materials.Add();
        row.Show(name, "", isChosen, take);
        // Without a material the colour is all zeros, so the sign is transparent.
        var dye = shown?.Get<Vector4>("_DyeColor") ?? default;
        row.sign.Color = new Color(dye.X, dye.Y, dye.Z, dye.W);
    }

    /// <summary>Returns the names of the characters that use a weapon. Several skins of one character count as one.</summary>
    static string Say(IEnumerable<KnownLook> holding)
    {
        // The part before the dot is the character: A・x, A・y and B give "A等 2 人". One character
        // gives just the name, none an empty text.
        var names = holding.Select(static look => look.Name.Split('・')[0]).Distinct().ToArray();
        return names.Length < 2 ? string.Concat(names) : $"{names[0]}等 {names.Length} 人";
    }
}
