namespace Kelto;

/// <summary>
/// Leads new players through the game: the first steps one by one, what they open, the pages that tell of it, and the moments that the
/// lessons wait for. It lies on the system canvas, so it begins anew with every run.
/// </summary>
public sealed class TutorialControlManager : Component
{
    /// <summary>Null where a scene is opened by itself.</summary>
    public static TutorialControlManager? Instance => Only<TutorialControlManager>.Instance;

    [Authored] public TutorialJustStartedControl JustStartedControl = null!;
    [Authored] public TutorialAccessControl AccessControl = null!;
    [Authored] public TutorialShowManager ShowManager = null!;
    [Authored] public TutorialActionControl ActionControl = null!;

    /// <summary>Before each login.</summary>
    public void Init()
    {
        JustStartedControl.m_InitType = TutorialInitType.Default;
        ShowManager.Init();
        AccessControl.Init();
        ActionControl.Init();
    }

    protected override void OnCreated() => GameManager.GetInstance()?.RunEnding += () => ShowManager.HideAll(null);
}
