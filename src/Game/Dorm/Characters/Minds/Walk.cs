/*
 * Follows a planned path one frame at a time. Begin plans the path, then the owning state calls
 * GoOn in each frame until it returns Arrived or Lost. When somebody is in the way, GoOn waits for
 * a random time and plans again from the current place to the same goal.
 */
namespace Kelto.DormScene;

/// <summary>Takes somebody along a way, round the furniture and round whoever stands there. Where two meet, both stop, and one of them goes round the other.</summary>
sealed class Walk(DormCharacter walker)
{
    /// <summary>So far ahead she minds others.</summary>
    const float Polite = PathFindingSystem.Apart + 0.1f;

    const int MostMeetings = 3;

    List<Vector3> movementPath = [];
    int curMovementIndex, meetings;
    float waits;

    public enum Result { Walks, Arrived, Lost }

    /// <summary>
    /// Needs a Begin that has succeeded, because the path is empty before.
    /// </summary>
    public Vector3 Goal => movementPath[^1];

    Vector3 Place => walker.Transform.Position;

    Vector3 Direction => ((movementPath[curMovementIndex] - Place) with { Y = 0 }).Normalized();

    /// <summary>Sets out. False where no way leads there.</summary>
    public bool Begin(Vector3 goal)
    {
        meetings = 0;
        return Plan(goal);
    }

    /// <summary>Goes on for a frame.</summary>
    public Result GoOn()
    {
        if (walker.IsSettling) return Result.Walks;
        if (waits > 0)
        {
            waits -= Clock.Delta;
            return waits > 0 || Plan(Goal) ? Result.Walks : Result.Lost;
        }
        // A corner counts as reached within one frame's step, so at speed 1 and 0.02 seconds
        // within 0.02 units. The index advances only then, and passing the last corner means
        // arrival.
        if (Vector3.Distance(Place with { Y = 0 }, movementPath[curMovementIndex] with { Y = 0 }) <= walker.AIData.MOVE_SPEED * Clock.Delta && ++curMovementIndex == movementPath.Count)
            return Result.Arrived;
        if (FindInTheWay() is { } other)
        {
            // Only Begin resets the count, so the fourth meeting on one walk gives up.
            if (++meetings > MostMeetings) return Result.Lost;
            waits = Chance.Between(0.5f, 1.5f);
            walker.PlayAnimation("Idle");
            walker.TurnTo(walker.WayToSee(other));
            walker.LookAt(other.CharacterHead, waits + 1);
            return Result.Walks;
        }
        walker.PlayAnimation("Walk");
        walker.SimpleMove(Direction);
        return Result.Walks;
    }

    bool Plan(Vector3 goal)
    {
        var people = Core.GetSystem<InteractSystem>()!.GetOthers(walker).ConvertAll(static other => other.Transform.Position);
        var way = Core.GetSystem<PathFindingSystem>()!.GetAStarPath(Place, goal, people);
        // A failed plan leaves the old path and index untouched.
        if (way.Count == 0) return false;
        (movementPath, curMovementIndex) = (way, 0);
        if (Angles.Measure(walker.Transform.Forward, Direction) > 60) walker.TurnTo(Direction);
        return true;
    }

    DormCharacter? FindInTheWay() => Core.GetSystem<InteractSystem>()!.GetOthers(walker).Find(other =>
    {
        var toHer = (other.Transform.Position - Place) with { Y = 0 };
        var (distance, ahead) = (toHer.Length(), Vector3.Dot(toHer.Normalized(), Direction));
        // The dot product is the cosine of the angle to the walking direction: 0.6 is about 53
        // degrees. Somebody closer than Apart blocks the way anywhere in the front half.
        return distance < Polite && ahead > 0.6f || distance < PathFindingSystem.Apart && ahead > 0;
    });
}
