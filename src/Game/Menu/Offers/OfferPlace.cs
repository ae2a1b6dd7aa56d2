/*
 * Adds a way to open the special offers to ButtonFunctionTools, as a static extension whose
 * callback is optional.
 */
using Kelto.MainScene;
using static Kelto.ShortcutMenuUI;

namespace Kelto;

public static class OfferPlace
{
    extension(ButtonFunctionTools)
    {
        public static void OpenSpecialOfferUI(Action? i_done = null) => new Place("SpecialOfferUIScene")
        {
            Button = ButtonType_Bottom2.SpecialOffer,
            SetUp = async () =>
            {
                var offers = SpecialOfferUIControl.GetInstance()!;
                // Awaited first, so that the tab is set and the page shown only after
                // initialization. The callback follows when the page is already showing.
                await offers.Init();
                offers.SetTab(SpecialOfferUI.Tab.Subscription);
                offers.ShowUI(null);
                i_done?.Invoke();
            },
            Return = static done => ButtonFunctionTools.OpenSpecialOfferUI(done),
        }.Open();
    }
}
