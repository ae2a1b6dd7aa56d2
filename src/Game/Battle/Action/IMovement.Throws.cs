using System.Collections;

namespace Kelto.BattleScene;

// How somebody is thrown, by a heavy blow or by an effect.
public abstract partial class IMovement
{
    /// <summary>How much of her way somebody flies who is thrown back.</summary>
    const float ShareInTheAir = 0.6f;

    /// <summary>Throws somebody up, who comes down where she stood.</summary>
    public void Lift(Character unit, float height, float seconds)
    {
        if (unit.model is { } model) Start(Both(Fly(unit, model.Transform.Position, height, seconds), GetUp(unit)));
    }

    /// <summary>Lets somebody slide to where an effect has thrown her. Whom the blow itself throws flies past that place.</summary>
    public void Slide(Character unit, float velocity)
    {
        if (unit.model is not null && ThrowOf(unit) is null) Start(Both(Plough(unit, unit.Position, velocity), GetUp(unit)));
    }

    /// <summary>A heavy blow throws its target into the air and back. What she meets there counts when she has come to rest.</summary>
    IEnumerator MoveUpMoveBack(AttackAction action, MoveBackAction thrown)
    {
        var (unit, tuning) = (action.underer, Owner.KnockUpToRepel);
        if (unit.model is not { } model) yield break;
        yield return Wait.Seconds(tuning.knockUpDelay);
        var landing = Vector3.Lerp(model.Transform.Position, thrown.undererPos, ShareInTheAir);
        landing.Y = unit.Fight.Terrain.GetHeight(landing);
        // Off an edge she does not slide.
        if (!landing.Y.IsNear(thrown.undererPos.Y)) landing = thrown.undererPos;
        yield return Fly(unit, landing, tuning.knockUpHigh, tuning.knockUpTime);
        yield return Wait.Seconds(tuning.repelDelay);
        yield return Plough(unit, thrown.undererPos, tuning.repelVelocity);
        HandOn(thrown);
        HandOn(action, []);
        yield return GetUp(unit);
    }

    static IEnumerator Both(IEnumerator first, IEnumerator second)
    {
        yield return first;
        yield return second;
    }

    static IEnumerator Fly(Character unit, Vector3 to, float height, float seconds)
    {
        var way = unit.model!.Transform;
        var start = way.Position;
        unit.model.PlayAnimation("CounterFall01_01");
        for (var time = 0f; time < seconds; time += Clock.Delta)
        {
            way.Position = PredictivePath.Parabola(start, to, height, time / seconds);
            yield return null;
        }
        way.Position = to;
    }

    /// <summary>She comes to a halt on her heels.</summary>
    static IEnumerator Plough(Character unit, Vector3 to, float velocity)
    {
        var way = unit.model!.Transform;
        var (start, seconds) = (way.Position, Vector3.Distance(way.Position, to) / velocity * 2);
        unit.model.PlayAnimation("CounterFall01_03");
        Footsteps.Plough(unit.model);
        Footsteps.Stir(unit);
        AudioController.Instance?.PlaySE("fall", way.Position).Forget();
        for (var time = 0f; time < seconds; time += Clock.Delta)
        {
            way.Position = Vector3.Lerp(start, to, 1 - MathF.Pow(1 - time / seconds, 2));
            yield return null;
        }
        way.Position = to;
    }

    IEnumerator GetUp(Character unit)
    {
        if (unit.IsDead) yield break;
        unit.model!.SetTrigger("CounterFall01_04");
        yield return Wait.Seconds(Length(unit, "CounterFall01_04"));
        SetStandType(unit, unit.model.Transform.Position, false);
    }
}
