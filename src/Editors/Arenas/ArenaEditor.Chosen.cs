/*
 * Keeps one selected object and ties the panels, the drag handles and the preview to it. Only
 * Choose changes the selection: it finishes the work on the old object, then fills the panels for
 * the new one. In each call, UpdateChosen serves either the battle camera page or the free camera,
 * then spreads the edits and updates the mark for changes. The camera page and a selection exclude
 * each other, since opening the page clears the selection and choosing closes the page. InitChosen
 * has to run first, because it creates the panel objects that the other methods use.
 */
using RTE.BattleSceneEditor;

namespace Kelto.Editors;

/// <summary>This part handles the selected object and the panels that change it.</summary>
public sealed partial class ArenaEditor
{
    const float LeastRange = 12;
    const string Looking = "Alt + 左鍵 繞著看　右鍵 + WASD 飛行　中鍵 平移　滾輪 遠近";

    ArenaThing? chosen;
    ObjectDataSettingUIStruct cameraPage = null!;
    TransfromControlUIStruct place = null!, turn = null!;
    HeightDifferenceUIStruct height = null!;
    BattleColliderUIStruct solid = null!;
    BattleEventUIStruct terrain = null!;

    /// <summary>
    /// Position and rotation of the editor's camera before the author opened the page for the battle camera; null if that page was never opened.
    /// </summary>
    (Vector3 Position, Quaternion Rotation)? view;

    [Authored] public SceneObject page = null!;
    [Authored] public Text title = null!;
    [Authored] public SceneObject changed = null!;
    [Authored] public SceneObject heightSection = null!;
    [Authored] public SceneObject solidSection = null!;
    [Authored] public SceneObject eventSection = null!;
    [Authored] public SceneObject sizeSection = null!;
    [Authored] public MemberRows size = null!;
    [Authored] public MemberRows reach = null!;
    [Authored] public Text effect = null!;
    [Authored] public SceneObject cameraRoot = null!;
    [Authored] public MemberRows cameraRows = null!;

    /// <summary>
    /// Compares the object with the pose stored by Choose, and asks the panels only if they were
    /// set up for this kind of object. The scale needs no question to its own panel, because the
    /// pose contains it.
    /// </summary>
    bool HasEdited => chosen is { } thing && (pose != (thing.Object.Transform.Position, thing.Object.Transform.Rotation, thing.Object.Transform.LocalScale)
        || thing.Part == ArenaPart.Heights && (height.HasChanged() || terrain.HasChanged())
        || thing.IsGround && (solid.HasChanged() || reach.HasChanges));

    /// <summary>Position, rotation and scale of the object when it was selected.</summary>
    (Vector3 Position, Quaternion Rotation, Vector3 Scale) pose;

    public void Choose(ArenaThing? thing)
    {
        // These three calls come before the new assignment, while chosen is still the old object:
        // Spread passes that object to the arena, and its last edits would otherwise be left out.
        InputField.Focused?.Leave();
        Spread();
        LeaveCamera();
        chosen = thing;
        RunTimeEditor.activeObject = thing?.Object;
        handles.SetTarget(thing?.Object);
        page.ActiveSelf = thing is not null;
        preview.SetupBlendedTarget(thing?.Object, thing?.Part is ArenaPart.Heroines or ArenaPart.Foes);
        markedUntil = Clock.UnscaledTime + MarkSeconds;
        SayWhatWorks();
        if (thing is null) return;
        Reveal(thing);
        title.Value = thing.Title;
        var at = Vector3.Abs(thing.Object.Transform.Position);
        // The range is 1.5 times the largest coordinate, but at least LeastRange. An object at
        // (10, 0, -4) gets 15; one at (2, 0, 3) would get 4.5 and so gets 12.
        place.SetupPositionRange(MathF.Max(LeastRange, 1.5f * MathF.Max(at.X, MathF.Max(at.Y, at.Z))));
        place.SetupTargetGameObject(thing.Object, null);
        turn.SetupTargetGameObject(thing.Object, null);
        var isHeight = thing.Part == ArenaPart.Heights;
        (heightSection.ActiveSelf, eventSection.ActiveSelf, solidSection.ActiveSelf) = (isHeight, isHeight, thing.IsGround);
        sizeSection.ActiveSelf = thing.Part is not (ArenaPart.Heights or ArenaPart.Heroines or ArenaPart.Foes or ArenaPart.Light);
        if (isHeight)
        {
            height.SetupTargetGameObject(thing.Object, null);
            terrain.SetupTargetGameObject(thing.Object, null);
        }
        if (thing.IsGround)
        {
            solid.SetupTargetGameObject(thing.Object, null);
            // The battle radius belongs to the arena's settings, not to the ground object, but it
            // is edited while the ground is selected.
            reach.Show(arena!.Setting, new MemberField("BattleRadius", "戰鬥範圍") { Unit = "公尺", Min = 3, Max = 15 });
        }
        if (sizeSection.ActiveSelf) size.Show(thing.Object.Transform, new MemberField("LocalScale", "縮放"));
        // Stored after the panels are set up, so that HasEdited measures from the state in which
        // the author finds the object.
        pose = (thing.Object.Transform.Position, thing.Object.Transform.Rotation, thing.Object.Transform.LocalScale);
    }

    /// <summary>Opens the page for the battle camera. While this page is open, the editor shows the arena as players see it in a battle.</summary>
    public void ChooseCamera()
    {
        if (arena is null || cameraPage.ActiveSelf) return;
        // Runs while the page is still closed, so the call to LeaveCamera inside it returns at
        // once and does not move the camera.
        Choose(null);
        // Has to be read before the page starts its preview, because LeaveCamera puts the free
        // camera back to these values.
        view = (free.Transform.Position, free.Transform.Rotation);
        cameraPage.SetActive(true);
        SayWhatWorks();
        cameraPage.SetupTargetGameObject(arena.CameraManager, arena.View.Object);
        cameraRows.Show(arena.View, new("AIFollowDepressionAngle", "回合俯角") { Unit = "度", Max = 89 },
            new MemberField("AIFollowDistance", "攻擊距離") { Unit = "公尺", Min = 2, Max = 20 });
    }

    void InitChosen()
    {
        cameraPage = new(cameraRoot);
        cameraPage.SetButtonEndEditListener(LeaveCamera);
        cameraPage.SetButtonCancelChangeListener(() =>
        {
            cameraPage.SetBack();
            cameraPage.Refresh();
            cameraRows.TakeBack();
        });
        place = new(page.Child("Sections/Place/Rows")!, true);
        turn = new(page.Child("Sections/Turn/Rows")!, false);
        height = new(heightSection);
        solid = new(solidSection.Child("Rows")!);
        terrain = new(eventSection.Child("Rows")!);
        page.Child("End/ButtonEndEdit")!.Get<Button>()!.Clicked = () => Choose(null);
        page.Child("End/ButtonCancelChange")!.Get<Button>()!.Clicked = TakeBack;
        handles.Moved = () =>
        {
            // Rounds first, so that both panels show the rounded values and not the raw ones of
            // the drag.
            Snap(chosen!.Object.Transform);
            place.Refresh();
            turn.Refresh();
        };
        (page.ActiveSelf, cameraRoot.ActiveSelf) = (false, false);
    }

    void UpdateChosen()
    {
        // Just one of the two runs at a time, so the free camera's controls don't work against the
        // preview of the battle camera.
        if (cameraPage.ActiveSelf) cameraPage.Preview();
        else RTECamera.Update();
        if (chosen is not { } thing) return;
        Spread();
        changed.ActiveSelf = HasEdited;
        if (thing.Object.Get<BattleEvent>() is { } acting)
            effect.Value = UtilityPreset.Instance.Find(acting.utilityID) is { } known ? $"{known.name}：{known.tip}" : "沒有這個編號的效果。";
        // Delete is ignored while the author types in a field, answers a question or waits for
        // other work, because the key would then remove an object by accident.
        if (thing.Part == ArenaPart.Heights && Input.WasPressed(Key.Delete) && InputField.Focused is null && !Questions.AreOpen && !IsBusy)
            Remove(thing).Forget();
    }

    /// <summary>
    /// Applies the edited values of an object on which units can stand, such as a rock, to all objects of the same type. Before this call, the edited values do
    /// not count as unsaved changes.
    /// </summary>
    void Spread()
    {
        if (chosen is not null) arena!.Spread(chosen);
    }

    /// <summary>
    /// Needs a selected object. It takes back the same panels that Choose set up for this kind of
    /// object, and refreshes place and turn last, when all values are back.
    /// </summary>
    void TakeBack()
    {
        place.SetBack();
        turn.SetBack();
        if (chosen!.Part == ArenaPart.Heights)
        {
            height.SetBack();
            terrain.SetBack();
        }
        if (chosen.IsGround)
        {
            solid.SetBack();
            reach.TakeBack();
        }
        if (sizeSection.ActiveSelf) size.TakeBack();
        place.Refresh();
        turn.Refresh();
    }

    /// <summary>
    /// The hint depends on the camera page, the selection and the mode of the handles, so this must
    /// be called again after each of them changes.
    /// </summary>
    void SayWhatWorks() => foot.Usual = cameraPage.ActiveSelf ? "畫面跟著戰鬥鏡頭走，改了馬上看得到。結束編輯就回到原來的地方。"
        : chosen is null ? $"左鍵 選取　{Looking}"
        : $"{(handles.Turns ? "拖圓環 旋轉" : "拖箭頭 移動")}　{Looking}　F 對準{(chosen.Part == ArenaPart.Heights ? "　Delete 移走" : "")}";

    /// <summary>
    /// Does nothing if the page is closed, so Choose can call it for each selection.
    /// </summary>
    void LeaveCamera()
    {
        if (!cameraPage.ActiveSelf) return;
        cameraPage.SetActive(false);
        SayWhatWorks();
        if (view is not { } before) return;
        (free.Transform.Position, free.Transform.Rotation) = before;
        // Comes after the old view is restored, so the controls start again from there. They were
        // not updated while the page was open.
        RTECamera.Initialize(free);
    }
}
