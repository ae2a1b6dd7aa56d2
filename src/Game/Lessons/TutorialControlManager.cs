namespace Kelto;

/// <summary>
/// Contains the parts of the tutorial: its steps, the locked functions, the tutorial pages and the game events.
/// It belongs to the system canvas, so it is created again in every run of the game.
/// </summary>
public sealed class TutorialControlManager : Component
{
    /// <summary>The tutorial of the current run of the game. Null if a scene was opened alone, without the system canvas.</summary>
    public static TutorialControlManager? Instance => Only<TutorialControlManager>.Instance;

    [Authored] public TutorialJustStartedControl JustStartedControl = null!;
    [Authored] public TutorialAccessControl AccessControl = null!;
    [Authored] public TutorialShowManager ShowManager = null!;
    [Authored] public TutorialActionControl ActionControl = null!;

    /// <summary>Resets the tutorial. Called before each login.</summary>
    public void Init()
    {
        JustStartedControl.m_InitType = TutorialInitType.Default;
        ShowManager.Init();
        AccessControl.Init();
        ActionControl.Init();
    }

    protected override void OnCreated() => GameManager.GetInstance()?.SessionEnding += () => ShowManager.HideAll(null);
}
