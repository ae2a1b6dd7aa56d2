/*
 * Restarts the tutorial at a chosen step, after ending the callbacks, pages, dialogs and plot of
 * the running one.
 */
namespace Kelto;

public static partial class TutorialTools
{
    public static partial void Replay(TutorialProgress step)
    {
        var lessons = TutorialControlManager.Instance!;
        // End the previous step and close its dialogs.
        lessons.ActionControl.RemoveCallbacks();
        lessons.ShowManager.HideAll(null);
        Dialogs.inputFieldUI.Close();
        TalkSingletonManager.Instance?.AbortPlot();
        // With the type StartFrom, TutorialAccessControl judges unlocks by m_Progress instead of
        // the player's record.
        var steps = lessons.JustStartedControl;
        (steps.m_InitType, steps.m_Progress) = (TutorialInitType.StartFrom, step);
        steps.StartFrom();
    }
}
