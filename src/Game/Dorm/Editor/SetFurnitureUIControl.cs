namespace Kelto.DormScene;

/// <summary>
/// The editor of the room's furniture layout. Whenever the player leaves the editor with unsaved changes, a dialog asks what to do with them.
/// </summary>
public sealed class SetFurnitureUIControl : UIControl<SetFurnitureUI>
{
    const string Interrupted = "上次擺到一半，遊戲就關了。\n要從那時的樣子接著擺嗎？";

    [Authored] public SetFurnitureUI setFurnitureUIView = null!;

    /// <summary>True if the current furniture layout differs from the saved one.</summary>
    public bool ChangeFlag => !Placement.IsSameAs(Rooms.CurrentDorm);

    /// <summary>True while the editor is open, even if the purchase preview of the shop covers it.</summary>
    public bool IsFurnishing => View.IsVisible() || Rooms.placementPreviewUI.IsVisible() && Rooms.placementPreviewUI.prevUI == this;

    protected override SetFurnitureUI View => setFurnitureUIView;

    /// <summary>Name of the unsaved layout in its file. It is the ID of the account, because another account on this device must not get the layout.</summary>
    static string UnsavedName => $"{User.Player.AccountID}";

    static PlacementSystem Placement => Core.GetSystem<PlacementSystem>()!;

    public override void Initialize(SceneObject? rootUIObject, SceneObject? rootUITopObject)
    {
        base.Initialize(rootUIObject, rootUITopObject);
        View.Hide(false);
        // If the operating system ends the game, there is nothing left to save: the layout is already on this device.
        UnsavedChanges.Register(this, () => IsFurnishing && ChangeFlag, static () => Task.FromResult(true), AskAboutChanges);
        Placement.Changed.Register(KeepLayout);
    }

    public override void ShowUI(EventArgs? e)
    {
        Placement.ChangeMode(PlacementMode.View);
        DormManager.SwitchEditorView(true);
        base.ShowUI(e);
        OfferInterruptedLayout().Forget();
    }

    public override void HideUI(Action? completeAction)
    {
        if (View.IsVisible())
        {
            Placement.ChangeMode(PlacementMode.None);
            DormManager.SwitchEditorView(false);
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
        if (save ? await LoadUI.Cover(Save) : !ChangeFlag || await AskAboutChanges()) Rooms.ReturnToBaseUI();
    }

    /// <summary>Asks what to do with the changed layout. Returns false if the player wants to stay, or if saving fails.</summary>
    async Task<bool> AskAboutChanges()
    {
        await EndPreview();
        if (!ChangeFlag) return true;
        var answer = await Dialogs.Ask(Tools.GetSystemText(SystemText.LayoutNotSaved), Tools.GetSystemText(SystemText.LayoutNotSavedMsg),
            Tools.GetSystemText(SystemText.SaveAndExit), Tools.GetSystemText(SystemText.ExitDirectly), Tools.GetSystemText(SystemText.NO));
        if (answer == 0) return await LoadUI.Cover(Save);
        if (answer != 1) return false;
        await LoadUI.Cover(static () => Rooms.SetCurrentDorm(Rooms.CurrentDorm.dormID));
        return true;
    }

    /// <summary>Saves the layout. Furniture that the player is moving is put down where it fits, or returns to its original position.</summary>
    async Task<bool> Save()
    {
        await EndPreview();
        if (Placement.MovingItem is not null && !Placement.ModifyComfirm()) Placement.ModifyCancel();
        if (!await Rooms.SaveDormPlacement()) return false;
        KeepLayout();
        return true;
    }

    /// <summary>
    /// Keeps the unsaved layout on this device after each change, because the game can end without a warning. The room itself stays as it was saved, because the
    /// player may be in the middle of rearranging it.
    /// </summary>
    void KeepLayout()
    {
        if (!View.IsVisible() || Placement.MovingItem is not null) return;
        if (ChangeFlag) Rooms.SaveMySet(Rooms.UnsavedLayout, UnsavedName);
        else DormManager.DeleteMySet(Rooms.UnsavedLayout);
    }

    /// <summary>Offers the layout that the player was editing when the game ended.</summary>
    async Task OfferInterruptedLayout()
    {
        if (ChangeFlag)
        {
            // The player returns from the purchase preview and is still editing.
            KeepLayout();
            return;
        }
        if (DormManager.LoadMySet(Rooms.UnsavedLayout) is not { } layout || layout.mySetName != UnsavedName) return;
        var answer = await Dialogs.Ask(Tools.GetSystemText(SystemText.LayoutNotSaved), Interrupted, "接著擺", "不用了");
        if (answer == 0) await LoadUI.Cover(() => Rooms.ApplyLayout(layout));
        else if (answer == 1) KeepLayout();
    }

    /// <summary>Removes the furniture that the player is only trying in the room.</summary>
    static Task EndPreview() => Rooms.placementPreviewUI.IsVisible() ? Rooms.placementPreviewUI.RestoreAndReturn() : Task.CompletedTask;
}
