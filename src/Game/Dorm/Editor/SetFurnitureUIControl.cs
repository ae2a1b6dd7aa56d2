namespace Kelto.DormScene;

/// <summary>The editor of the room's furniture layout. On every way out, the player is asked about unsaved changes.</summary>
public sealed class SetFurnitureUIControl : UIControl<SetFurnitureUI>
{
    [Authored] public SetFurnitureUI setFurnitureUIView = null!;

    /// <summary>Whether the layout differs from the saved one.</summary>
    public bool ChangeFlag => !Placement.IsAsIn(Rooms.CurrentDorm);

    /// <summary>True while the editor is open, also if the player is trying furniture from the shop over it.</summary>
    public bool IsFurnishing => View.IsVisible() || Rooms.placementPreviewUI.IsVisible() && Rooms.placementPreviewUI.prevUI == this;

    protected override SetFurnitureUI View => setFurnitureUIView;

    static PlacementSystem Placement => Core.GetSystem<PlacementSystem>()!;

    public override void Initialize(SceneObject? rootUIObject, SceneObject? rootUITopObject)
    {
        base.Initialize(rootUIObject, rootUITopObject);
        View.Hide(false);
        UnsavedChanges.Register(this, () => IsFurnishing && ChangeFlag, Save, Ask);
    }

    public override void ShowUI(EventArgs? e)
    {
        Placement.ChangeMode(PlacementMode.View);
        DormManager.StepBack(true);
        base.ShowUI(e);
    }

    public override void HideUI(Action? completeAction)
    {
        if (View.IsVisible())
        {
            Placement.ChangeMode(PlacementMode.None);
            DormManager.StepBack(false);
        }
        base.HideUI(completeAction);
    }

    /// <summary>Updates the furniture list when a window over the editor closes, because the player may have bought furniture there.</summary>
    public override void EnableBlocksRaycasts(bool enable)
    {
        base.EnableBlocksRaycasts(enable);
        if (enable) View.Refresh();
    }

    /// <summary>Returns to the room. If saving fails, the editor stays open, and the player can try again.</summary>
    /// <param name="save">True to save the layout. False to ask the player about unsaved changes.</param>
    public void BackToBaseUI(bool save) => Leave(save).Forget();

    async Task Leave(bool save)
    {
        if (save ? await LoadUI.Cover(Save) : !ChangeFlag || await Ask()) Rooms.ReturnToBaseUI();
    }

    /// <summary>Asks what to do with the changed layout. Returns false if the player wants to stay, or if saving fails.</summary>
    async Task<bool> Ask()
    {
        await EndPreview();
        if (!ChangeFlag) return true;
        var answer = await Dialogs.Ask(Tools.GetSystemText(SystemText.LayoutNotSaved), Tools.GetSystemText(SystemText.LayoutNotSavedMsg),
            Tools.GetSystemText(SystemText.SaveAndExit), Tools.GetSystemText(SystemText.ExitDirectly), Tools.GetSystemText(SystemText.NO));
        if (answer == 0) return await LoadUI.Cover(Save);
        if (answer == 1) await LoadUI.Cover(static () => Rooms.SetCurrentDorm(Rooms.CurrentDorm.dormID));
        return answer == 1;
    }

    /// <summary>Saves the layout. Furniture that the player is moving is put down where it fits, or returns to its original position.</summary>
    async Task<bool> Save()
    {
        await EndPreview();
        if (Placement.HeldItem is not null && !Placement.ModifyComfirm()) Placement.ModifyCancel();
        return await Rooms.SaveDormPlacement();
    }

    /// <summary>Removes the furniture that the player is only trying in the room.</summary>
    static Task EndPreview() => Rooms.placementPreviewUI.IsVisible() ? Rooms.placementPreviewUI.End() : Task.CompletedTask;
}
