using System.Collections;

namespace Kelto.BattleScene;

// How anybody stands, turns and walks. What is called after a high place is for those who stand on a narrow top.
public abstract partial class IMovement
{
    /// <summary>The seconds of a state; 0 where she has none of that name.</summary>
    public float GetAnimatorStateLength(string stateName) => Length(Owner, stateName);

    /// <summary>Lets somebody stand as the ground wants it.</summary>
    /// <param name="isForce">At once.</param>
    public void SetStandType(Character unit, Vector3 nowPosition, bool isForce)
    {
        var state = highDetect(nowPosition) ? "Stand02" : "Stand01";
        if (isForce) unit.model?.PlayAnimation(state);
        else if (unit.model is { } model && !model.IsPlayingAnimation(state)) model.SetTrigger(state);
    }

    /// <summary>Lets somebody feel a blow.</summary>
    /// <returns>How long that takes her.</returns>
    public float SetBeatenType(Character unit, Vector3 nowPosition) => PlayAt(unit, nowPosition, "BeatenS01");

    /// <summary>Whether one only just finds room there.</summary>
    public bool highDetect(Vector3 nowPosition)
        => Owner.Fight.Terrain.PredictivePathBattleHDO.Exists(piece => piece.Tag == "HighStandBy" && piece.Contain2DPoint(nowPosition));

    protected static float Length(Character unit, string state) => unit.model?.Animator?.LengthOf(state) ?? 0;

    /// <summary>Plays the kind of a state that belongs to the ground, at once.</summary>
    protected float PlayAt(Character unit, Vector3 place, string state)
    {
        state = StateAt(place, state);
        unit.model?.PlayAnimation(state);
        return Length(unit, state);
    }

    protected string StateAt(Vector3 place, string state) => (highDetect(place) ? "2_" : "1_") + state;

    /// <summary>Goes through a state to its end.</summary>
    protected IEnumerator Pose(string state)
    {
        Model.SetTrigger(state);
        yield return Wait.Seconds(GetAnimatorStateLength(state));
    }

    /// <summary>Turns somebody to a place, as she is seen.</summary>
    protected static void Face(Character unit, Vector3 place)
    {
        if (unit.model is { } model && Tools.GetDirectionHorizon(model.Transform.Position, place) is var way && way != Vector3.Zero) model.Transform.Forward = way;
    }

    /// <summary>Lets a target look at her. Some foes are too large for that.</summary>
    protected void Facing(Character enemy)
    {
        if (!enemy.IsBoss && !enemy.IsDead) Face(enemy, Place);
    }

    /// <summary>Takes her along a line in so many seconds.</summary>
    /// <param name="isStopped">Is asked at every step, with the number of the point.</param>
    protected IEnumerator Walk(List<Vector3> line, float seconds, Func<int, bool>? isStopped = null)
    {
        for (var time = 0f; ; time += Clock.Delta)
        {
            var point = time < seconds ? (int)(time / seconds * (line.Count - 1)) : line.Count - 1;
            Place = line[point];
            if (isStopped?.Invoke(point) == true || point == line.Count - 1) yield break;
            yield return null;
        }
    }

    protected IEnumerator MoveTo(Vector3 place, float seconds)
    {
        var start = Place;
        for (var time = 0f; time < seconds; time += Clock.Delta)
        {
            Place = Vector3.Lerp(start, place, time / seconds);
            yield return null;
        }
        Place = place;
    }

    protected IEnumerator TurnTo(Vector3 direction, float seconds)
    {
        if ((direction with { Y = 0 }).Normalized() is var way && way == Vector3.Zero) yield break;
        var (start, end) = (Model.Transform.Rotation, Angles.Looking(way));
        for (var time = 0f; time < seconds; time += Clock.Delta)
        {
            Model.Transform.Rotation = Quaternion.Slerp(start, end, time / seconds);
            yield return null;
        }
        Model.Transform.Rotation = end;
    }
}
