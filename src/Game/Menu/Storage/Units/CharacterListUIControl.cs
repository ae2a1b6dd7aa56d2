using Kelto.DormScene;
using Kelto.SpaScene;
using static Kelto.ShortcutMenuUI;

namespace Kelto.MainScene;

/// <summary>The list of the player's units. Many screens open it to let her choose.</summary>
public sealed class CharacterListUIControl : StorageUIControl
{
    static CharacterListUIControl? _instance;

    [Authored] public CharacterListUI characterListView = null!;

    CharacterListUIEventArgs? m_args;

    public CharacterListUI GetCharacterListView => characterListView;

    public static CharacterListUIControl? GetInstance() => _instance = _instance.OrNull() ?? Scenes.Find<CharacterListUIControl>();

    public override Task InitializeAsync(SceneObject? rootUIObject, SceneObject? rootUITopObject) => characterListView.InitializeAsync(UICanvas, this);

    /// <summary>Without anything new, it is as it was opened last.</summary>
    public override void ShowUI(EventArgs? e)
    {
        m_args = e as CharacterListUIEventArgs ?? m_args;
        if (m_args is null) return;
        ShortcutSceneManager.GetInstance()?.SetButtonState(ButtonType_Bottom.WeaponsButton, ButtonType_Right.None, ButtonType_Bottom2.None);
        characterListView.SetUp(m_args);
        uiEvent = m_args;
        base.ShowUI(m_args);
    }

    /// <summary>Shows it anew as it is open.</summary>
    public void RefreshInfo() => ShowUI(null);

    public void UpdateSlotAmountInfo(int current, int maximum) => characterListView.frame.UpdateSlotAmountInfo(current, maximum);

    public void UpdateFatigue() => characterListView.UpdateFatigue().Forget();

    public void SetSelectedSpa(bool isShown, Dictionary<int, long> seats) => characterListView.SetSelectedSpa(isShown, seats);

    public override void EnableInteractable(bool enable) => characterListView.EnableInteractable(enable);

    public override void EnableBlocksRaycasts(bool enable) => characterListView.EnableBlocksRaycasts(enable);

    protected override void OnCreated()
    {
        MainManager.GetInstance()?.characterListUIControl = this;
        DormManager.GetInstance()?.characterListUI = this;
        SpaManager.GetInstance()?.characterListUIControl = this;
    }
}
