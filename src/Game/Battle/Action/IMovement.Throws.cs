using System.Collections;

namespace Kelto.BattleScene;

// This part of the class shows how a heavy weapon or a status effect knocks a unit back.
public abstract partial class IMovement
{
    /// <summary>
    /// Minimum speed of a unit, in world units per second. It replaces lower speeds in the settings. With the speed 0, for example, the unit would never
    /// arrive, and the battle would wait forever.
    /// </summary>
    protected const float MinSpeed = 1;

    /// <summary>A unit that is knocked back first flies and then slides. This is the part of the distance that it flies, as a fraction (0 to 1).</summary>
    const float AirborneFraction = 0.6f;

    /// <summary>Throws a unit into the air. It lands at the same position.</summary>
    /// <param name="height">Height of the flight, in world units.</param>
    /// <param name="seconds">Duration of the flight, in seconds.</param>
    public void ThrowUp(Character unit, float height, float seconds)
    {
        if (unit.model is { } model) Start(Both(FlyTo(unit, model.Transform.Position, height, seconds), GetUp(unit)));
    }

    /// <summary>
    /// Slides a unit to the position to which a status effect has knocked it back. Does nothing if the attack itself also knocks the unit back, because that
    /// movement is longer.
    /// </summary>
    /// <param name="velocity">Speed at the start, in world units per second.</param>
    public void Slide(Character unit, float velocity)
    {
        if (unit.model is not null && GetKnockback(unit) is null) Start(Both(SlideTo(unit, unit.Position, velocity), GetUp(unit)));
    }

    /// <summary>
    /// Plays the knockback by a heavy weapon: the target flies up and back, and then slides. The damage of a collision is applied when the target has stopped.
    /// </summary>
    IEnumerator MoveUpMoveBack(AttackAction action, MoveBackAction knockback)
    {
        var (unit, tuning) = (action.underer, Owner.KnockUpToRepel);
        if (unit.model is not { } model) yield break;
        yield return Wait.Seconds(tuning.knockUpDelay);
        var landing = Vector3.Lerp(model.Transform.Position, knockback.undererPos, AirborneFraction);
        landing.Y = unit.Fight.Terrain.GetHeight(landing);
        // The target can only slide on level ground. If the place where it would start to slide has another height, let it fly all the way.
        if (!landing.Y.IsNear(knockback.undererPos.Y)) landing = knockback.undererPos;
        yield return FlyTo(unit, landing, tuning.knockUpHigh, tuning.knockUpTime);
        yield return Wait.Seconds(tuning.repelDelay);
        yield return SlideTo(unit, knockback.undererPos, tuning.repelVelocity);
        ApplyResults(knockback);
        ApplyResults(action, []);
        yield return GetUp(unit);
    }

    static IEnumerator Both(IEnumerator first, IEnumerator second)
    {
        yield return first;
        yield return second;
    }

    static IEnumerator FlyTo(Character unit, Vector3 to, float height, float seconds)
    {
        var transform = unit.model!.Transform;
        var start = transform.Position;
        unit.model.PlayAnimation("CounterFall01_01");
        for (var time = 0f; time < seconds; time += Clock.Delta)
        {
            transform.Position = PredictivePath.Parabola(start, to, height, time / seconds);
            yield return null;
        }
        transform.Position = to;
    }

    /// <summary>Lets a unit slide over the ground to a position. It becomes slower and stops there.</summary>
    /// <param name="velocity">Speed at the start, in world units per second.</param>
    static IEnumerator SlideTo(Character unit, Vector3 to, float velocity)
    {
        var transform = unit.model!.Transform;
        var (start, seconds) = (transform.Position, Vector3.Distance(transform.Position, to) / MathF.Max(velocity, MinSpeed) * 2);
        unit.model.PlayAnimation("CounterFall01_03");
        Footsteps.ShowFurrow(unit);
        Footsteps.ShowGroundEffect(unit);
        AudioController.Instance?.PlaySE("fall", transform.Position).Forget();
        for (var time = 0f; time < seconds; time += Clock.Delta)
        {
            transform.Position = Vector3.Lerp(start, to, 1 - MathF.Pow(1 - time / seconds, 2));
            yield return null;
        }
        transform.Position = to;
    }

    IEnumerator GetUp(Character unit)
    {
        if (unit.IsDead) yield break;
        unit.model!.SetTrigger("CounterFall01_04");
        yield return Wait.Seconds(Length(unit, "CounterFall01_04"));
        SetStandType(unit, unit.model.Transform.Position, false);
    }
}
