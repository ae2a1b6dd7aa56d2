using System.Collections;

namespace Kelto.BattleScene;

// How anybody stands, turns and walks. What is called after a high place is for those who stand on a narrow top.
public abstract partial class IMovement
{
    protected const float LateTurn = 0.25f;

    const float QuickTurn = 0.12f;

    /// <summary>After this share of a landing she stands; as she straightens up, the battle goes on.</summary>
    const float Landed = 0.6f;

    /// <summary>The seconds of a state; 0 where she has none of that name.</summary>
    public float GetAnimatorStateLength(string stateName) => Length(Owner, stateName);

    /// <summary>Lets somebody stand as the ground wants it.</summary>
    /// <param name="isForce">At once.</param>
    public void SetStandType(Character unit, Vector3 nowPosition, bool isForce)
    {
        var state = highDetect(nowPosition) ? "Stand02" : "Stand01";
        if (isForce) unit.model?.PlayAnimation(state);
        // Nobody breathes as fast as the next.
        else if (unit.model is { } model && !model.IsPlayingAnimation(state))
            model.SetTrigger(state, Length(unit, state) * Chance.Between(0.88f, 1.2f));
    }

    /// <summary>Lets somebody feel a blow: a light one drives her back, a heavy one makes her stagger, the heaviest brings her to her knee, and a great one throws her off her feet.</summary>
    /// <returns>How long that takes her.</returns>
    public float SetBeatenType(Character unit, Vector3 nowPosition)
    {
        const float heavy = 0.95f, heaviest = 1.35f;
        if (highDetect(nowPosition)) return PlayAt(unit, nowPosition, "BeatenS01");
        if (Impact.IsGreatOn(unit)) return PlayAt(unit, nowPosition, "BeatenS05");
        return PlayAt(unit, nowPosition, Impact.ForceOn(unit) switch { >= heaviest => "BeatenS04", >= heavy => "BeatenS03", _ => "BeatenS01" });
    }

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

    /// <summary>Comes down where she lands. Those whom she has attacked look after her.</summary>
    protected IEnumerator Arrive(string state)
    {
        foreach (var action in roundAction.attackActions)
            if (!action.underer.IsBoss) Start(Turn(action.underer, Owner.FallPosition - action.underer.Position, LateTurn));
        Model.SetTrigger(state);
        yield return Wait.Seconds(GetAnimatorStateLength(state) * Landed);
    }

    /// <summary>Turns her to a place while she goes on with what she does.</summary>
    protected void Face(Vector3 place) => Start(TurnTo(place - Place, QuickTurn));

    /// <summary>Lets a target look at her. Some foes are too large for that.</summary>
    protected void Facing(Character enemy)
    {
        if (!enemy.IsBoss && enemy.model is { } model) Start(Turn(enemy, Place - model.Transform.Position, QuickTurn));
    }

    /// <summary>Takes her along a line in so many seconds.</summary>
    /// <param name="isStopped">Is asked at every step, with the number of the point.</param>
    protected IEnumerator Walk(List<Vector3> line, float seconds, Func<int, bool>? isStopped = null, Ease ease = Ease.Linear)
    {
        for (var time = 0f; ; time += Clock.Delta)
        {
            var point = time < seconds ? (int)(ease.At(time / seconds) * (line.Count - 1)) : line.Count - 1;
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

    /// <summary>Whoever has struck down the last one of the other side stays beside her, as there is nobody from whom she would have to keep away.</summary>
    /// <returns>False where the battle goes on.</returns>
    protected bool Stay()
    {
        if (Battle is not { IsDecided: true }) return false;
        Owner.MoveUnseen(Owner.FallPosition = Place);
        return true;
    }

    protected IEnumerator TurnTo(Vector3 direction, float seconds) => Turn(Owner, direction, seconds);

    static IEnumerator Turn(Character unit, Vector3 direction, float seconds)
    {
        if (unit.model is not { } model || (direction with { Y = 0 }).Normalized() is var way && way == Vector3.Zero) yield break;
        var (start, end) = (model.Transform.Rotation, Angles.Looking(way));
        for (var time = 0f; time < seconds; time += Clock.Delta)
        {
            model.Transform.Rotation = Quaternion.Slerp(start, end, time / seconds);
            yield return null;
        }
        model.Transform.Rotation = end;
    }
}
