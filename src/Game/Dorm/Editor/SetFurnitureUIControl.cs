namespace Kelto.DormScene;

/// <summary>Lets the player furnish the room. Whoever leaves with changes is asked first, wherever she goes.</summary>
public sealed class SetFurnitureUIControl : UIControl<SetFurnitureUI>
{
    [Authored] public SetFurnitureUI setFurnitureUIView = null!;

    /// <summary>Whether the room stands otherwise than it was saved.</summary>
    public bool ChangeFlag => !Placement.IsAsIn(Rooms.CurrentDorm);

    protected override SetFurnitureUI View => setFurnitureUIView;

    static PlacementSystem Placement => Core.GetSystem<PlacementSystem>()!;

    public override void Initialize(SceneObject? rootUIObject, SceneObject? rootUITopObject)
    {
        base.Initialize(rootUIObject, rootUITopObject);
        View.Hide(false);
    }

    public override void ShowUI(EventArgs? e)
    {
        Placement.ChangeMode(PlacementMode.View);
        DormManager.StepBack(true);
        GameManager.GetInstance()!.Detain = AskToStay;
        base.ShowUI(e);
    }

    public override void HideUI(Action? completeAction)
    {
        if (View.IsVisible())
        {
            Placement.ChangeMode(PlacementMode.None);
            DormManager.StepBack(false);
            GameManager.GetInstance()!.Detain = null;
        }
        base.HideUI(completeAction);
    }

    /// <summary>Whoever comes back to it, as from the shop, may own more.</summary>
    public override void EnableBlocksRaycasts(bool enable)
    {
        base.EnableBlocksRaycasts(enable);
        if (enable) View.Refresh();
    }

    /// <summary>Leads back home. If the room cannot be saved, the player stays, and can try again.</summary>
    /// <param name="save">Otherwise the player is asked what is to become of her changes.</param>
    public void BackToBaseUI(bool save) => Leave(save, static () => { });

    void Leave(bool save, Action goOn)
    {
        if (save) Save(goOn).Forget();
        else if (ChangeFlag) Ask(goOn);
        else GoHome(goOn);
    }

    /// <summary>The player is on her way to another place. If she returns from there, she goes on here.</summary>
    bool AskToStay(Action go)
    {
        Leave(save: false, () =>
        {
            GameManager.GetInstance()!.LeaveOpen(static () => Rooms.OpenUI(Rooms.setFurnitureUI, null));
            go();
        });
        return true;
    }

    void Ask(Action goOn) => Dialogs.OpenDialog3Button(
        Tools.GetSystemText(SystemText.LayoutNotSaved), Tools.GetSystemText(SystemText.LayoutNotSavedMsg),
        PublicButton.Next(Tools.GetSystemText(SystemText.SaveAndExit), () => Save(goOn).Forget()),
        PublicButton.Other(Tools.GetSystemText(SystemText.ExitDirectly), () => Discard(goOn).Forget()),
        PublicButton.Other(Tools.GetSystemText(SystemText.NO)));

    /// <summary>What is in hand is put down where it fits, or goes back to where it was.</summary>
    async Task Save(Action goOn)
    {
        if (Placement.HeldItem is not null && !Placement.ModifyComfirm()) Placement.ModifyCancel();
        if (await LoadUI.Cover(Rooms.SaveDormPlacement)) GoHome(goOn);
    }

    async Task Discard(Action goOn)
    {
        await LoadUI.Cover(() => Rooms.SetCurrentDorm(Rooms.CurrentDorm.dormID));
        GoHome(goOn);
    }

    static void GoHome(Action goOn)
    {
        Rooms.ReturnToBaseUI();
        goOn();
    }
}
