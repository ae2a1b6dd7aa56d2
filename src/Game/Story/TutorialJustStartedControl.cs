namespace Kelto;

/// <summary>The first steps of a new player.</summary>
[Unbuilt]
public static class TutorialJustStartedControl
{
    /// <summary>Leads her on from where she left off. Whoever knows the way comes to the main screen.</summary>
    public static void StartTutorial() => SystemTools.LoadMainSceneFirstTime(null, true);
}
