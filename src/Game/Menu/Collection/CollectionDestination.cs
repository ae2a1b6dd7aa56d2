/*
 * Opens the collection scene: the screen finishes its initialisation before it is shown, and the
 * caller's callback runs last. Returning to this destination repeats the same steps.
 */
using Kelto.MainScene;

namespace Kelto;

public static partial class ButtonFunctionTools
{
    public static partial void OpenIllustrationUI(Action? i_done) => new Destination("IllustrationUIScene")
    {
        SetUp = async () =>
        {
            var collection = IllustrationUIControl.GetInstance()!;
            await collection.Init();
            collection.ShowUI(null);
            i_done?.Invoke();
        },
        Return = static done => OpenIllustrationUI(done),
    }.Open();
}
