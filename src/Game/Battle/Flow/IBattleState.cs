using System.Collections;

namespace Kelto.BattleScene;

/// <summary>
/// One step in the course of a battle. A new object is created each time. When the battle leaves the step, its routine stops.
/// <see cref="BattleManager.After"/> selects the next step.
/// </summary>
/// <param name="tip">Short description for testers.</param>
public abstract class IBattleState(string tip = "")
{
    Routine? routine;
    bool isSkipped;

    public string Tip => tip;

    /// <summary>True when the routine has ended, even by an error. Then the battle continues with the next step.</summary>
    public bool IsOver => routine is { IsRunning: false };

    protected static BattleManager Battle => BattleManager.GetInstance()!;

    protected static Fight Fight => Battle.Fight;

    /// <summary>The part of the tutorial that reacts to events in a battle; null if there is no tutorial.</summary>
    protected static TutorialActionControl? Tutorial => TutorialControlManager.Instance?.ActionControl;

    /// <summary>True in the frame in which the player cancels a selection, with a second finger or the right mouse button.</summary>
    protected static bool IsCancelled => Input.WasPressed(Key.MouseRight) || Input.Touches.Count > 1;

    public virtual void OnEnterState() => routine = Battle.StartRoutine(Play());

    public virtual void OnUpdate()
    {
    }

    public virtual void ExitState() => routine?.Stop();

    /// <summary>Plays this step of the battle. When the routine ends, the battle continues with the next step.</summary>
    protected abstract IEnumerator Play();

    /// <summary>Waits while an animation is shown. A tap ends this wait, and all later waits of the same step.</summary>
    protected IEnumerator WaitUnlessTapped(float seconds)
    {
        var end = Clock.Time + seconds;
        return WaitUnlessTapped(() => Clock.Time < end);
    }

    /// <summary>Waits while an animation is shown. A tap ends this wait, and all later waits of the same step.</summary>
    /// <param name="isShown">Returns false when the animation is over.</param>
    protected IEnumerator WaitUnlessTapped(Func<bool> isShown)
    {
        while (isShown() && !isSkipped)
        {
            isSkipped = Input.WasPressed(Key.MouseLeft);
            yield return null;
        }
    }

    /// <summary>
    /// Starts an action and waits until it has ended. The action receives a function and must call it at its end. Does nothing if <paramref name="begin"/> is
    /// null.
    /// </summary>
    protected static IEnumerator WaitForCallback(Action<Action>? begin)
    {
        if (begin is null) yield break;
        var isOver = false;
        begin(() => isOver = true);
        yield return Wait.Until(() => isOver);
    }
}
