/*
 * Maps script names to steps that open the camera view tool, three of them with a dialog on top.
 * The dialogs are not awaited, because their tasks would wait for an answer and hold up the
 * script.
 */
using System.Numerics;

namespace Launcher;

sealed class CameraViewScripts : UiScripts
{
    protected override Dictionary<string, Func<Visitor, Task>> Scripts => new()
    {
        ["tool-camera"] = visitor => visitor.Open("CameraViewEditor"),
        ["tool-question"] = async visitor =>
        {
            await visitor.Open("CameraViewEditor");
            Kelto.Editors.Questions.Ask("系統訊息", "確定要刪除劇情: 101?").Forget();
            await visitor.WaitUntilLoaded();
        },
        ["tool-leaving"] = async visitor =>
        {
            await visitor.Open("CameraViewEditor");
            Kelto.Editors.Questions.AskToSave().Forget();
            await visitor.WaitUntilLoaded();
        },
        ["tool-files"] = async visitor =>
        {
            await visitor.Open("CameraViewEditor");
            RTE.RunTimeEditor.OpenFilePanel("選擇背景圖片檔案", "Assets/aa/UI/0006", RTE.FileExtension.Image).Forget();
            await visitor.WaitUntilLoaded();
            // Tapped only after loading has ended. The point is fixed, so it depends on the layout
            // of the panel.
            await visitor.Tap(new Vector2(790, 513));
        },
    };
}
