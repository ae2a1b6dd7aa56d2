/*
 * Opens the workshop scene. SetUp awaits Init, then Open, and only then calls i_done. Returning
 * opens the workshop again with null, which selects the first draw in the list.
 */
using Kelto.MainScene;
using static Kelto.ShortcutMenuUI;

namespace Kelto;

public static partial class ButtonFunctionTools
{
    public static partial void OpenWorkshopUI(EventArgs? e, Action? i_done) => new Destination("WorkshopUIScene_V2")
    {
        Button = ButtonType_Bottom.WorkshopButton,
        SetUp = async () =>
        {
            var workshop = WorkshopUIControl.GetInstance()!;
            await workshop.Init();
            await workshop.Open(e);
            i_done?.Invoke();
        },
        Return = static done => OpenWorkshopUI(null, done),
    }.Open();
}
