/*
 * Opens the spa scene from anywhere through ButtonFunctionTools. The scene is described as a
 * Place, whose SetUp awaits the unit list in AfterLoadScene. Opening is handed to TrySaveTeam as
 * its callback.
 */
using Kelto.SpaScene;
using static Kelto.ShortcutMenuUI;

namespace Kelto;

public static class SpaPlace
{
    extension(ButtonFunctionTools)
    {
        public static void OpenSpaScene(Action? i_done = null)
        {
            var place = new Place("SpaScene")
            {
                Companions = ["CharacterListUIScene"],
                Button = ButtonType_Bottom.SpaButton,
                SetUp = static () => SpaManager.GetInstance()!.AfterLoadScene(),
                Return = static done => ButtonFunctionTools.OpenSpaScene(done),
            };
            ButtonFunctionTools.TrySaveTeam(() => place.Open(i_done));
            AudioController.Instance?.StopAllVoice();
        }
    }
}
