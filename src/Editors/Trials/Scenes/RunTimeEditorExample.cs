/*
 * Connects buttons to single calls of RunTimeEditor and RTECamera and reports the outcome in the
 * footer. Actions that work on assets or dialogs go through Try, which lets one run at a time and
 * turns its bool into a message. Those that create a file call ClearAway first, directly or
 * through MakePlane, so the fixed paths are free again. The camera is set up in OnStarted and
 * updated in OnLateUpdate.
 */
using RTE;

namespace Kelto.Editors;

/// <summary>
/// Demonstrates the functions of <see cref="RunTimeEditor"/>, with a button for each. The files that it creates in content/ are deleted when the next one is
/// created or the tool opens again.
/// </summary>
public sealed class RunTimeEditorExample : Tool
{
    const string Folder = "RTE/Editor/Prefab", Plane = $"{Folder}/Plane1.prefab", Other = $"{Folder}/Plane2.prefab", Ball = $"{Folder}/Sphere1.prefab",
        Record = "aa/GameConfig/AssetMenuTest.asset";

    bool isBusy;

    [Authored] public Camera view = null!;
    [Authored] public Toggle cameraSwitch = null!;

    public override bool HasChanges => false;

    public override Task<bool> Save() => Task.FromResult(false);

    public void Choose() => RunTimeEditor.activeObject = Object.Child("AssetMenuTest");

    public void MakeRecord() => Try(async () =>
    {
        await ClearAway();
        // Null means that no record could be made, and false then gives the message that nothing
        // changed.
        if (RunTimeEditor.CreateAssetMenuInstance<AssetMenuTest>() is not { } record) return false;
        RunTimeEditor.activeObject = record;
        // The assets are saved only if the record was created.
        return await RunTimeEditor.CreateAsset(record, Record) && await RunTimeEditor.SaveAssets();
    });

    public void MakeEmpty() => Try(async () => await MakePlane() is not null);

    public void MakeSphere() => Try(async () =>
    {
        await ClearAway();
        return (RunTimeEditor.activeObject = await RunTimeEditor.SaveAsPrefabAsset(Object.Child("Sphere")!, Ball)) is not null;
    });

    public void AskSomething() => Try(static () => RunTimeEditor.DisplayDialog("系統訊息", "這是一個彈出式對話框。", "是", "否"));

    public void AskMore() => Try(static () => RunTimeEditor.DisplayDialog("系統訊息", "這是另一個彈出式對話框。", "好", "不要"));

    /// <summary>
    /// MoveAsset answers with a text, and an empty one counts as success here. The plane must exist
    /// first, so a failed creation skips the move.
    /// </summary>
    public void Move() => Try(async () => await MakePlane() is not null && await RunTimeEditor.MoveAsset(Plane, Other) == "");

    /// <summary>
    /// Does the same as Move but names the source by the created object instead of its path.
    /// </summary>
    public void MoveThing() => Try(async () => await MakePlane() is { } made && await RunTimeEditor.MoveAsset(made, Other) == "");

    public void Copy()
        => Try(async () => await MakePlane() is not null && await RunTimeEditor.CopyAsset<SceneObject>(Plane, Other) is not null, "複製檔案失敗.");

    /// <summary>
    /// The type test also covers null, so a failed creation leads to the fault message and not to a
    /// copy.
    /// </summary>
    public void CopyThing()
        => Try(async () => await MakePlane() is SceneObject made && await RunTimeEditor.CopyAsset(made, Other) is not null, "複製檔案失敗.");

    public void Delete() => Try(async () => await MakePlane() is not null && await RunTimeEditor.DeleteAsset(Plane), "刪除檔案失敗.");

    public void ResetCamera()
    {
        RTECamera.InitializePosition();
        RTECamera.InitializeRotation();
    }

    public void MakeFolder() => Try(static () => Task.FromResult(RunTimeEditor.CreateFolder(Folder, "New") != ""), "新資料夾建立失敗.");

    public void OpenFile() => Try(static async () => await RunTimeEditor.OpenFilePanel("開啟舊檔", Folder, FileExtension.Prefab) != "");

    public void LookAtSphere() => RTECamera.Focus([Object.Child("Sphere")!]);

    protected override void OnStarted()
    {
        // The camera is handed over before the switch gets its handler, so the switch acts on a
        // camera that is set up.
        RTECamera.Initialize(view);
        cameraSwitch.Changed = static isOn => RTECamera.Enabled = isOn;
        // A null result counts as no files, so the message below can report 0. Templates are
        // searched in the top folder only, models in subfolders too.
        var templates = RunTimeEditor.GetFilePaths("aa/Prefab", FileExtension.Prefab, SearchScope.TopOnly, withExtension: true) ?? [];
        var models = RunTimeEditor.GetFilePaths("aa/Models", FileExtension.Prefab, SearchScope.Recursive, withExtension: true) ?? [];
        foot.Say($"找到 {templates.Length} 個樣板、{models.Length} 個模型。");
        ClearAway().Forget();
    }

    protected override void OnLateUpdate() => RTECamera.Update();

    static async Task<object?> MakePlane()
    {
        // Plane and Other may be left from the last action and would stand in the way of a new
        // file or a move.
        await ClearAway();
        return RunTimeEditor.activeObject = await RunTimeEditor.CreateEmptyPrefab(Plane);
    }

    static async Task ClearAway()
    {
        // Files that do not exist are skipped, so this also works on the first run. In a released
        // game nothing is deleted.
        foreach (var path in (string[])[Plane, Other, Ball, Record])
            if (!RunTimeEditor.IsReleased && RunTimeEditor.FileExists(path)) await RunTimeEditor.DeleteAsset(path);
    }

    /// <summary>Runs one action at a time, because each one starts a build of the changed content.</summary>
    async void Try(Func<Task<bool>> deed, string fault = "")
    {
        // A press during a running action is dropped, not queued. The flag is set before the first
        // await, so a second press already finds it.
        if (isBusy) return;
        isBusy = true;
        try
        {
            var isDone = await deed();
            // An action without a fault text may end with false for a normal reason, such as
            // answering no in a dialog, so it is not logged.
            if (!isDone && fault != "") Log.Error(fault);
            // The tool may have been closed while the action ran, and then its footer must not be
            // written.
            if (IsRunning) foot.Say(isDone ? "完成。" : fault == "" ? "沒有改變。" : fault);
        }
        finally
        {
            // In finally, so that an exception in an action does not leave the other buttons
            // without effect.
            isBusy = false;
        }
    }
}
