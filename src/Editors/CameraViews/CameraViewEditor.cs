/*
 * Lists the views of one CameraViews asset as toggles and shows the members of the selected view
 * in rows for editing. A toggle stores its view in chosen, and OnUpdate frames the fighters with
 * that view in every frame, so an edit is visible without any further call. Edits mark the asset
 * as dirty; HasChanges reads that mark, and while it is set, Open does not replace the views. Open
 * runs at the start and again when the content is renewed.
 */
using Kelto.BattleScene;

namespace Kelto.Editors;

/// <summary>Edits the camera views for the moments of a battle, and shows each change at once. This small tool is also a good template for a new one.</summary>
public sealed class CameraViewEditor : Tool
{
    const string Record = "aa/GameConfig/CameraViews.asset";

    /// <summary>
    /// The order matters: the first entry is passed to rows.Show separately from the rest.
    /// </summary>
    static readonly MemberField[] fields =
    [
        new("swing", "方向") { Unit = "度", Min = -180, Max = 180 },
        new("raise", "俯角") { Unit = "度", Min = -20, Max = 89 },
        new("distance", "最近") { Unit = "公尺", Max = 20 },
        new("fill", "佔畫面") { Min = 0.2f, Max = 1.1f },
        new("lens", "鏡頭") { Unit = "度", Min = 10, Max = 90 },
        new("turn", "轉動上限") { Unit = "度", Max = 180 },
    ];

    /// <summary>
    /// Every weapon type in views.critical needs a name here. A missing one makes the lookup in
    /// Open throw, and the list stays incomplete.
    /// </summary>
    static readonly Dictionary<WeaponType, string> weapons = new()
    {
        [WeaponType.Short] = "短兵器",
        [WeaponType.Small] = "輕兵器",
        [WeaponType.Pole] = "長兵器",
        [WeaponType.Heavy] = "重兵器",
        [WeaponType.Throw] = "投擲兵器",
    };

    /// <summary>
    /// Null until the first load has succeeded.
    /// </summary>
    CameraViews? views;
    (CameraView View, bool IsOfBoth)? chosen;
    Framing framing = null!;
    Rows<Toggle>? entries;

    [Authored] public Toggle entry = null!;
    [Authored] public MemberRows rows = null!;
    [Authored] public Button takeBack = null!;
    [Authored] public AxisDrag handles = null!;
    [Authored] public Transform actor = null!;
    [Authored] public Transform foe = null!;
    [Authored] public Camera free = null!;
    [Authored] public Camera battle = null!;
    [Authored] public RawImage picture = null!;

    public override bool HasChanges => views is not null && RunTimeEditor.IsDirty(views);

    public override async Task<bool> Save()
    {
        if (!await Cover(RunTimeEditor.SaveAssets)) return false;
        foot.Say("存好了，遊戲裡已經換成新的。");
        return true;
    }

    /// <summary>Another author may have changed the file: reload it, unless there are unsaved changes.</summary>
    protected override void OnContentRenewed()
    {
        if (!HasChanges) Open().Forget();
    }

    protected override void OnStarted()
    {
        RTECamera.Initialize(free);
        framing = new Framing(new Fight(), battle, new CameraData());
        // The texture has the size of the picture on the page, so the battle view is not
        // stretched. This tool creates it and destroys it in OnDestroyed.
        picture.Picture = battle.Target = new RenderTexture("Battle", (int)picture.Rect.Width, (int)picture.Rect.Height);
        handles.SetTarget(actor.Object);
        takeBack.Clicked = rows.TakeBack;
        // The views cannot be null here, because rows shows members only after Open has set them.
        rows.Changed = () => RunTimeEditor.SetDirty(views!);
        Open().Forget();
    }

    protected override void OnUpdate()
    {
        RTECamera.Update();
        base.OnUpdate();
        takeBack.Interactable = rows.HasChanges;
        // Nothing is framed until a toggle has set chosen.
        if (chosen is var (view, isOfBoth)) Look(view, isOfBoth);
    }

    protected override void OnDestroyed() => battle.Target?.Destroy();

    async Task Open()
    {
        var found = await RunTimeEditor.LoadAsset<CameraViews>(Record);
        // Ends any typing before the check below, so that a change made on leaving the field still
        // counts as unsaved and stops the reload.
        InputField.Focused.OrNull()?.Leave();
        // The author may have changed something during the load.
        if (found is null || found == views || !IsRunning || HasChanges) return;
        views = found;
        entries ??= new Rows<Toggle>(entry);
        // Remembers the selected row before the list is cleared. On the first load the list is
        // empty and the result is 0, the first row.
        var last = Enumerable.Range(0, entries.Count).FirstOrDefault(i => entries[i].IsOn);
        entries.Clear();
        Add("選對手", views.choice);
        Add("選落點", views.landing);
        Add("開戰", views.opening);
        Add("擺陣形", views.formation);
        // With isOfBoth false, the camera frames only the actor and ignores the foe.
        Add("有人登場", views.arrival, isOfBoth: false);
        Add("首領出手", views.chief, isOfBoth: false);
        Add("首領必殺技", views.chiefUltimate, isOfBoth: false);
        Add("準備必殺技", views.ultimate, isOfBoth: false);
        Add("中了必殺技", views.victims);
        Add("打贏了", views.victory, isOfBoth: false);
        Add("出手", views.blow);
        Add("重擊瞬間", views.faces);
        Add("必殺技將落", views.strike);
        Add("必殺技衝過對手", views.passed);
        Add("必殺技出手", views.thrown);
        Add("必殺技命中", views.contact);
        Add("被遠處擊中", views.struck, isOfBoth: false);
        Add("回到原位", views.landed, isOfBoth: false);
        Add("最後一個倒下", views.fall);
        foreach (var (weapon, view) in views.critical) Add($"會心　{weapons[weapon]}", view);
        // Switching the toggle off quietly first makes the next line a real change, even if it was
        // already on. Its handler then points chosen and rows to the newly loaded view.
        entries[last].SetQuietly(false);
        entries[last].IsOn = true;
    }

    void Add(string name, CameraView view, bool isOfBoth = true)
    {
        var row = entries!.Add();
        row.GetBelow<Text>()!.Value = name;
        row.Changed = isOn =>
        {
            // The handler also runs for a toggle that goes off, which must not replace the
            // selection.
            if (!isOn) return;
            chosen = (view, isOfBoth);
            rows.Show(view, fields[0], fields[1..]);
        };
    }

    /// <summary>
    /// Places the camera as in a battle. The attacker looks to the right, so a view with a <c>swing</c> of 0 degrees shows the attacker from behind.
    /// </summary>
    void Look(CameraView view, bool isOfBoth)
    {
        // Converts swing to the direction that Fit expects: 0 gives 90, and a missing swing counts
        // as 30 and gives 60.
        var pose = framing.Fit(view, 90 - (view.swing ?? 30), isOfBoth ? [BodyOf(actor), BodyOf(foe)] : [BodyOf(actor)]);
        (battle.Transform.Position, battle.Transform.Rotation, battle.FieldOfView) = (pose.Position, pose.Rotation, pose.FieldOfView);
    }

    /// <summary>
    /// Measures a fighter by its mesh: half of the larger horizontal side, and the height. A mesh
    /// of 1 x 2 x 0.6 gives 0.5 and 2. The fighter must have a ModelRenderer with a mesh below it.
    /// </summary>
    static Body BodyOf(Transform fighter)
    {
        var size = fighter.Object.GetBelow<ModelRenderer>()!.Mesh!.Bounds.Size;
        return new Body(fighter.Position, MathF.Max(size.X, size.Z) / 2, size.Y);
    }
}
