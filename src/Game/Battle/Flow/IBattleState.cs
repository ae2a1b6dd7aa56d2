using System.Collections;

namespace Kelto.BattleScene;

/// <summary>
/// A part of a battle, made anew each time that the battle comes to it. Whatever it has begun ends with it.
/// What follows it stands in <see cref="BattleManager.After"/>.
/// </summary>
/// <param name="tip">What happens in it, in a few words.</param>
public abstract class IBattleState(string tip = "")
{
    Routine? work;
    bool isHurried;

    public string Tip => tip;

    /// <summary>Its work has ended, if only because it failed, and the battle goes on.</summary>
    public bool IsOver => work is { IsRunning: false };

    protected static BattleManager Battle => BattleManager.GetInstance()!;

    protected static Fight Fight => Battle.Fight;

    /// <summary>What leads new players through it.</summary>
    protected static TutorialActionControl? Lessons => TutorialControlManager.Instance?.ActionControl;

    /// <summary>The player takes back what she was about to choose: with a second finger, or with the right button.</summary>
    protected static bool IsCancelled => Input.WasPressed(Key.MouseRight) || Input.Touches.Count > 1;

    public virtual void OnEnterState() => work = Battle.StartRoutine(Play());

    public virtual void OnUpdate()
    {
    }

    public virtual void ExitState() => work?.Stop();

    /// <summary>What happens in it, step by step.</summary>
    protected abstract IEnumerator Play();

    /// <summary>Waits while there is something to see. Once the player has tapped, she has seen enough of all that this state shows.</summary>
    protected IEnumerator Watch(float seconds)
    {
        var end = Clock.Time + seconds;
        return Watch(() => Clock.Time < end);
    }

    /// <param name="isShown">Whether there still is something to see.</param>
    protected IEnumerator Watch(Func<bool> isShown)
    {
        while (isShown() && !isHurried)
        {
            isHurried = Input.WasPressed(Key.MouseLeft);
            yield return null;
        }
    }

    /// <summary>Begins something and waits until it says that it is over.</summary>
    protected static IEnumerator Await(Action<Action>? begin)
    {
        if (begin is null) yield break;
        var isOver = false;
        begin(() => isOver = true);
        yield return Wait.Until(() => isOver);
    }
}
