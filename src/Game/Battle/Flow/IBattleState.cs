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

    public string Tip => tip;

    /// <summary>Its work has ended, if only because it failed, and the battle goes on.</summary>
    public bool IsOver => work is { IsRunning: false };

    protected static BattleManager Battle => BattleManager.GetInstance()!;

    protected static Fight Fight => Battle.Fight;

    /// <summary>The player takes back what she was about to choose: with a second finger, or with the right button.</summary>
    protected static bool IsCancelled => Input.WasPressed(Key.MouseRight) || Input.Touches.Count > 1;

    public virtual void OnEnterState() => work = Battle.StartRoutine(Play());

    public virtual void OnUpdate()
    {
    }

    public virtual void ExitState() => work?.Stop();

    /// <summary>What happens in it, step by step.</summary>
    protected abstract IEnumerator Play();
}
