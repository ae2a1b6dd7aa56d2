namespace Kelto;

/// <summary>
/// The tutorial for new players: name, first stories and battles, first companions, and the spa. <c>Lessons/Course</c> contains the steps.
/// Each step is saved on the device when it begins, so that the player continues there after an interruption.
/// If the server rejects a request, the player returns to the title, and from there to the same step.
/// </summary>
public sealed partial class TutorialJustStartedControl : Component
{
    /// <summary>Number of companions that must rest in the spa before the tutorial continues.</summary>
    public const int RequiredSpaUnits = 2;

    public TutorialInitType m_InitType;
    public TutorialProgress m_Progress;

    /// <summary>Continues the tutorial at the saved step. If it is already finished, the main screen opens.</summary>
    public partial void StartTutorial();

    /// <summary>
    /// Starts the current step. A step during or after a battle cannot begin alone; then the earlier step that leads to that battle starts instead.
    /// </summary>
    public partial void StartFrom();
}
