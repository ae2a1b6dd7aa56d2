namespace Kelto.ShopScene;

/// <summary>Sets the shops up.</summary>
[Unbuilt]
public sealed class MainShopSceneManager : GameSceneManager<MainShopSceneManager>
{
    public Task InitializeAsync() => Task.CompletedTask;

    public void OpenShop(int i_shopId)
    {
    }
}
