/*
 * Adds the opening of the collection scene to ButtonFunctionTools as a static extension member.
 * Set-up awaits the initialisation, shows the screen and then runs the callback; returning repeats
 * all of it.
 */
using Kelto.MainScene;

namespace Kelto;

public static class CollectionPlace
{
    extension(ButtonFunctionTools)
    {
        public static void OpenIllustrationUI(Action? i_done = null) => new Place("IllustrationUIScene")
        {
            SetUp = async () =>
            {
                var collection = IllustrationUIControl.GetInstance()!;
                await collection.Init();
                collection.ShowUI(null);
                i_done?.Invoke();
            },
            Return = static done => ButtonFunctionTools.OpenIllustrationUI(done),
        }.Open();
    }
}
