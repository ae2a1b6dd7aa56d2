/*
 * Opens the spa scene through a Destination whose Return callback calls the same method again,
 * with its own completion action.
 */
using Kelto.SpaScene;
using static Kelto.ShortcutMenuUI;

namespace Kelto;

public static partial class ButtonFunctionTools
{
    public static partial void OpenSpaScene(Action? i_done)
    {
        // SetUp dereferences the SpaManager instance, so one must exist by the time it runs.
        new Destination("SpaScene")
        {
            AdditionalScenes = ["CharacterListUIScene"],
            Button = ButtonType_Bottom.SpaButton,
            SetUp = static () => SpaManager.GetInstance()!.AfterLoadScene(),
            Return = static done => OpenSpaScene(done),
        }.Open(i_done);
        AudioController.Instance?.StopAllVoice();
    }
}
