/*
 * Opens the shop for a given type: inside ShopScene the running manager switches directly, while
 * elsewhere a Destination receives the same Show as its SetUp.
 */
using Kelto.ShopScene;
using static Kelto.ShortcutMenuUI;

namespace Kelto;

public static partial class ButtonFunctionTools
{
    public static partial void OpenShopUI(Action? i_done) => OpenShopUI(1, i_done);

    public static partial void OpenShopUI(int i_shopType, Action? i_done)
    {
        if (GameManager.GetInstance()!.m_nowScene == "ShopScene") Show().Forget();
        else new Destination("ShopScene")
        {
            Button = ButtonType_Bottom.StoreButton,
            SetUp = Show,
            Return = static done => OpenShopUI(done),
        }.Open();

        async Task Show()
        {
            await MainShopSceneManager.GetInstance()!.OpenShop(i_shopType);
            // Runs only after OpenShop has completed; an exception there skips it.
            i_done?.Invoke();
        }
    }
}
