/*
 * Adds OpenWorkshopUI to ButtonFunctionTools as a static extension that opens the workshop scene
 * through a Place.
 */
using Kelto.MainScene;
using static Kelto.ShortcutMenuUI;

namespace Kelto;

public static class WorkshopPlace
{
    extension(ButtonFunctionTools)
    {
        public static void OpenWorkshopUI(EventArgs? e = null, Action? i_done = null) => new Place("WorkshopUIScene_V2")
        {
            Button = ButtonType_Bottom.WorkshopButton,
            SetUp = async () =>
            {
                var workshop = WorkshopUIControl.GetInstance()!;
                // Init prepares the screens and the return button, so it must finish before Open
                // shows them.
                await workshop.Init();
                await workshop.Open(e);
                i_done?.Invoke();
            },
            Return = static done => ButtonFunctionTools.OpenWorkshopUI(null, done),
        }.Open();
    }
}
