/*
 * Opens the special offers at the subscription tab. SetUp waits for Init before it picks the tab
 * and shows the page, and calls i_done last; Return opens the same destination again.
 */
using Kelto.MainScene;
using static Kelto.ShortcutMenuUI;

namespace Kelto;

public static partial class ButtonFunctionTools
{
    public static partial void OpenSpecialOfferUI(Action? i_done) => new Destination("SpecialOfferUIScene")
    {
        Button = ButtonType_Bottom2.SpecialOffer,
        SetUp = async () =>
        {
            var offers = SpecialOfferUIControl.GetInstance()!;
            await offers.Init();
            offers.SetTab(SpecialOfferUI.Tab.Subscription);
            offers.ShowUI(null);
            i_done?.Invoke();
        },
        Return = static done => OpenSpecialOfferUI(done),
    }.Open();
}
