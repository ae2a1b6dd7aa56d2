/*
 * Offers OpenShopUI as static extension members of ButtonFunctionTools, calling the manager
 * directly when ShopScene is current and otherwise passing Show to a Place as its SetUp.
 */
using Kelto.ShopScene;
using static Kelto.ShortcutMenuUI;

namespace Kelto;

public static class ShopPlace
{
    extension(ButtonFunctionTools)
    {
        public static void OpenShopUI(Action? i_done = null) => ButtonFunctionTools.OpenShopUI(1, i_done);

        public static void OpenShopUI(int i_shopType, Action? i_done)
        {
            if (GameManager.GetInstance()!.m_nowScene == "ShopScene") Show().Forget();
            else new Place("ShopScene")
            {
                // Return reopens shop type 1 whatever i_shopType was, since its static lambda
                // cannot capture the parameter.
                Button = ButtonType_Bottom.StoreButton,
                SetUp = Show,
                Return = static done => ButtonFunctionTools.OpenShopUI(done),
            }.Open();

            async Task Show()
            {
                await MainShopSceneManager.GetInstance()!.OpenShop(i_shopType);
                i_done?.Invoke();
            }
        }
    }
}
