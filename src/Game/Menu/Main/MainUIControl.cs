using Kelto.AssetMenu;
using Kelto.ShopScene;

namespace Kelto.MainScene;

/// <summary>The main screen with the secretary: the unit that the player has selected to be displayed there.</summary>
public sealed class MainUIControl : UIControl<MainSceneCharacterUI>
{
    [Authored] public MainSceneCharacterUI mainSceneCharacterUI = null!;

    readonly LatestLoad picture = new();

    public Canvas? UICanvas { get; private set; }

    protected override MainSceneCharacterUI View => mainSceneCharacterUI;

    static ResourcesUIControl? CurrencyBar => SystemUI.GetInstance()?.m_resourcesUIControl;

    public override void Initialize(SceneObject? rootUIObject, SceneObject? rootUITopObject)
    {
        base.Initialize(rootUIObject, rootUITopObject);
        UICanvas = rootUIObject?.Parent?.Get<Canvas>();
        mainSceneCharacterUI.SetCharacterCgButton(static () => MainManager.GetInstance()!.StartPlayLines());
        User.UserNetworkEvent.ChangeSecretary.Register(SetMainSceneCharacterCG);
    }

    public override void ShowUI(EventArgs? e)
    {
        base.ShowUI(e);
        // These calls must follow base.ShowUI: the currency bar only opens while this screen is visible.
        SetResourceUI().Forget();
        SetMainSceneCharacterCG(User.Player.SecretaryID).Forget();
    }

    public override void HideUI(Action? completeAction)
    {
        CurrencyBar?.RemoveAllResourceObjs();
        base.HideUI(completeAction);
    }

    /// <summary>Shows the player's coins and crystals in the currency bar.</summary>
    public async Task SetResourceUI()
    {
        if (CurrencyBar is not { } bar) return;
        bar.RemoveAllResourceObjs();
        await Task.WhenAll(
            bar.AddResourceObj(SpoilType.Currency, (int)Currency.Coin, TutorialAccessType.Null, null, null),
            bar.AddResourceObj(SpoilType.Currency, (int)Currency.Crystal, TutorialAccessType.ResourcesPlus_Crystal, bar.OpenCrystalInfoUI, static () => ButtonFunctionTools.OpenShopUI()));
        if (IsVisible()) bar.OpenResourcesUI();
    }

    /// <summary>Shows a unit as the secretary. If the player does not own the unit, no unit is visible.</summary>
    public Task SetMainSceneCharacterCG(long sabrelID)
    {
        mainSceneCharacterUI.ResetCg();
        return picture.Run(FindCg(sabrelID), mainSceneCharacterUI.SetupCg);
    }

    static async Task<FullBodyCGAssetMenu?> FindCg(long sabrelID)
    {
        if (User.SabrelNetwork.SabrelDict.GetValueOrDefault(sabrelID) is not { } unit) return null;
        if (SabrelPreset.Instance.Find(unit.PresetID) is not { } row) return null;
        return await AddressableTools.LoadAssetAsync<FullBodyCGAssetMenu>($"{row.cg}.asset");
    }
}
