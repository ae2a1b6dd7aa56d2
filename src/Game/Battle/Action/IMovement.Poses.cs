using System.Collections;

namespace Kelto.BattleScene;

// This part of the class lets units stand, turn and move. On top of a narrow rock, units use other animations than on the ground.
public abstract partial class IMovement
{
    protected const float SlowTurnSeconds = 0.25f;

    const float QuickTurnSeconds = 0.12f;

    /// <summary>
    /// The battle continues before a landing animation has ended. This is the part of the animation that the battle waits for, as a fraction (0 to 1) of its
    /// duration.
    /// </summary>
    const float LandingFraction = 0.6f;

    /// <summary>Returns the duration of an animation state, in seconds; 0 if the unit does not have this state.</summary>
    public float GetAnimatorStateLength(string stateName) => Length(Owner, stateName);

    /// <summary>Plays the standing animation. On a narrow rock, it is another one than on the ground.</summary>
    /// <param name="isForce">True to start the animation at once. False to change smoothly from the current animation.</param>
    public void SetStandType(Character unit, Vector3 nowPosition, bool isForce)
    {
        var state = highDetect(nowPosition) ? "Stand02" : "Stand01";
        if (isForce) unit.model?.PlayAnimation(state);
        // Play the animation at a random speed. Otherwise, all units would breathe in the same rhythm.
        else if (unit.model is { } model && !model.IsPlayingAnimation(state))
            model.SetTrigger(state, Length(unit, state) * Chance.Between(0.88f, 1.2f));
    }

    /// <summary>Plays a hurt animation. It depends on the strength of the hit: the unit steps back, staggers, falls to one knee, or is knocked down.</summary>
    /// <returns>Duration of the animation, in seconds.</returns>
    public float SetBeatenType(Character unit, Vector3 nowPosition)
    {
        const float heavy = 0.95f, heaviest = 1.35f;
        if (highDetect(nowPosition)) return PlayForGround(unit, nowPosition, "BeatenS01");
        if (Impact.KnocksDown(unit)) return PlayForGround(unit, nowPosition, "BeatenS05");
        return PlayForGround(unit, nowPosition, Impact.GetForce(unit) switch { >= heaviest => "BeatenS04", >= heavy => "BeatenS03", _ => "BeatenS01" });
    }

    /// <summary>Returns whether a position is on top of a narrow rock, where units use other animations.</summary>
    public bool highDetect(Vector3 nowPosition)
        => Owner.Fight.Terrain.PredictivePathBattleHDO.Exists(piece => piece.Tag == "HighStandBy" && piece.Contain2DPoint(nowPosition));

    protected static float Length(Character unit, string state) => unit.model?.Animator?.GetLength(state) ?? 0;

    /// <summary>Starts an animation at once. On a narrow rock, uses the variant of the animation for such ground.</summary>
    /// <param name="state">Name of the animation state without the prefix "1_" (ground) or "2_" (narrow rock).</param>
    /// <returns>Duration of the animation, in seconds.</returns>
    protected float PlayForGround(Character unit, Vector3 position, string state)
    {
        state = GetStateForGround(position, state);
        unit.model?.PlayAnimation(state);
        return Length(unit, state);
    }

    protected string GetStateForGround(Vector3 position, string state) => (highDetect(position) ? "2_" : "1_") + state;

    /// <summary>Plays an animation state of the attacker and waits until it has ended.</summary>
    protected IEnumerator PlayState(string state)
    {
        Model.SetTrigger(state);
        yield return Wait.Seconds(GetAnimatorStateLength(state));
    }

    /// <summary>Plays the landing animation. The targets turn toward the attacker at the same time.</summary>
    protected IEnumerator PlayLanding(string state)
    {
        foreach (var action in roundAction.attackActions)
            if (!action.underer.IsBoss) Start(Turn(action.underer, Owner.FallPosition - action.underer.Position, SlowTurnSeconds));
        Model.SetTrigger(state);
        yield return Wait.Seconds(GetAnimatorStateLength(state) * LandingFraction);
    }

    /// <summary>Turns the attacker toward a position. Its current animation continues.</summary>
    protected void Face(Vector3 position) => Start(TurnTo(position - ModelPosition, QuickTurnSeconds));

    /// <summary>Turns an enemy toward the attacker. Bosses do not turn.</summary>
    protected void Facing(Character enemy)
    {
        if (!enemy.IsBoss && enemy.model is { } model) Start(Turn(enemy, ModelPosition - model.Transform.Position, QuickTurnSeconds));
    }

    /// <summary>Moves the attacker along a path.</summary>
    /// <param name="seconds">Duration of the movement, in seconds.</param>
    /// <param name="isStopped">
    /// Called with the index of each point that the attacker reaches. If it returns true, the movement ends there. Null to move to the end of the path.
    /// </param>
    protected IEnumerator Walk(List<Vector3> line, float seconds, Func<int, bool>? isStopped = null, Ease ease = Ease.Linear)
    {
        for (var time = 0f; ; time += Clock.Delta)
        {
            var point = time < seconds ? (int)(ease.At(time / seconds) * (line.Count - 1)) : line.Count - 1;
            ModelPosition = line[point];
            if (isStopped?.Invoke(point) == true || point == line.Count - 1) yield break;
            yield return null;
        }
    }

    protected IEnumerator MoveTo(Vector3 position, float seconds)
    {
        var start = ModelPosition;
        for (var time = 0f; time < seconds; time += Clock.Delta)
        {
            ModelPosition = Vector3.Lerp(start, position, time / seconds);
            yield return null;
        }
        ModelPosition = position;
    }

    /// <summary>Lets the attacker stay where it is if its attack has decided the battle. It then has no reason to return to its landing position.</summary>
    /// <returns>True if the attacker stays; false if it must continue to its landing position.</returns>
    protected bool Stay()
    {
        if (Battle is not { IsDecided: true }) return false;
        Owner.SetPositionWithoutModel(Owner.FallPosition = ModelPosition);
        return true;
    }

    protected IEnumerator TurnTo(Vector3 direction, float seconds) => Turn(Owner, direction, seconds);

    static IEnumerator Turn(Character unit, Vector3 direction, float seconds)
    {
        if (unit.model is not { } model || (direction with { Y = 0 }).Normalized() is var flatDirection && flatDirection == Vector3.Zero) yield break;
        var (start, end) = (model.Transform.Rotation, Angles.LookRotation(flatDirection));
        for (var time = 0f; time < seconds; time += Clock.Delta)
        {
            model.Transform.Rotation = Quaternion.Slerp(start, end, time / seconds);
            yield return null;
        }
        model.Transform.Rotation = end;
    }
}
