namespace Kelto.MainScene;

/// <summary>Controls the screen that strengthens an accessory. The return button leads back to the screen that opened it.</summary>
public sealed class AccessoryStrengthenUIControl : UIControl<AccessoryStrengthenUI>
{
    [Authored] public SceneObject UICanvas = null!;
    [Authored] public AccessoryStrengthenUI accessoryStrengthenView = null!;
    [Authored] public AccessoryStrengthenCheckUI strengthenCheckUI = null!;

    /// <summary>
    /// The unit's detail page from which this screen was opened; null if there was none. It would cover this screen, so it is hidden until the player returns.
    /// </summary>
    CharacterToolUIControl? hiddenPage;

    protected override AccessoryStrengthenUI View => accessoryStrengthenView;

    public static AccessoryStrengthenUIControl? GetInstance() => Only<AccessoryStrengthenUIControl>.Instance;

    public static void Open(long id) => MainManager.GetInstance()?.OpenUI(GetInstance(), new AccessoryStrengthenUIEventArgs(id));

    public override Task InitializeAsync(SceneObject? rootUIObject, SceneObject? rootUITopObject)
    {
        strengthenCheckUI.Initialize(this);
        return accessoryStrengthenView.InitializeAsync(UICanvas, this);
    }

    public override void ShowUI(EventArgs? e)
    {
        uiEvent = e;
        accessoryStrengthenView.SetStrengthenID(((AccessoryStrengthenUIEventArgs)e!).StrengthenID);
        hiddenPage = CharacterToolUIControl.GetInstance() is { m_characterToolUIView.activeInHierarchy: true } page ? page : null;
        hiddenPage?.SetHidden(true);
        base.ShowUI(e);
    }

    public void Return()
    {
        MainManager.GetInstance()!.ReturnPrevUI();
        hiddenPage.OrNull()?.SetHidden(false);
    }

    /// <summary>Opens the confirmation dialog, which lists the accessories to be consumed.</summary>
    /// <param name="targetID">ID of the accessory to strengthen.</param>
    /// <param name="list">IDs of the accessories to be consumed.</param>
    /// <param name="completedAction">Runs after strengthening, with the accessory's previous level and experience.</param>
    public void OpenStrengthenCheckUI(long targetID, List<long> list, Func<Accessory, Task> completedAction)
    {
        strengthenCheckUI.SetupUI(targetID, list, completedAction);
        strengthenCheckUI.Show(false);
    }

    protected override void OnCreated() => InitializeAsync(null, null).Forget();
}
