/*
 * Connects the list of units to the menu system and hands nearly all work to the authored
 * characterListView. OnCreated stores the control in MainManager, from where ButtonFunctionTools
 * opens it and CharacterSlot reads the view's drop bonus flag. Each opening then passes its
 * options through SetUp to the view.
 */
using static Kelto.ShortcutMenuUI;

namespace Kelto.MainScene;

/// <summary>Opens the list of the player's units. Many screens use it to let the player select units.</summary>
public sealed class CharacterListUIControl : StorageUIControl<CharacterListUI, CharacterListUIEventArgs>
{
    [Authored] public CharacterListUI characterListView = null!;

    protected override CharacterListUI View => characterListView;

    public static CharacterListUIControl? GetInstance() => Only<CharacterListUIControl>.Instance;

    public override Task InitializeAsync(SceneObject? rootUIObject, SceneObject? rootUITopObject)
        => characterListView.InitializeAsync(UICanvas, this);

    public void UpdateSlotAmountInfo(int current, int maximum) => characterListView.UpdateSlotAmountInfo(current, maximum);

    public void UpdateFatigue() => characterListView.UpdateFatigue().Forget();

    public void SetSelectedSpa(bool isShown, Dictionary<int, long> seats) => characterListView.SetSelectedSpa(isShown, seats);

    protected override void SetUp(CharacterListUIEventArgs args)
    {
        // The spa screen highlights its own button in the bottom bar, and other sources get the
        // weapons button.
        ShortcutSceneManager.GetInstance()?.SetButtonState(args.SourceUI == CallCharacterUI.Spa ? ButtonType_Bottom.SpaButton : ButtonType_Bottom.WeaponsButton);
        characterListView.SetUp(args);
    }

    protected override void OnCreated()
    {
        MainManager.GetInstance()?.characterListUIControl = this;
    }
}
