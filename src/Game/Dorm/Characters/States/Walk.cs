namespace Kelto.DormScene;

/// <summary>Moves a companion along a path, around the furniture and other companions. If two meet, both stop, and one of them walks around the other.</summary>
sealed class Walk(DormCharacter walker)
{
    /// <summary>The walker stops if another companion is ahead within this distance, in world units.</summary>
    const float Polite = PathFindingSystem.MinDistance + 0.1f;

    const int MostMeetings = 3;

    List<Vector3> movementPath = [];

    /// <summary>The positions of the other companions when the path was planned.</summary>
    Dictionary<DormCharacter, Vector3> avoided = [];

    int curMovementIndex, meetings;
    float waits;

    public enum Result { Walks, Arrived, Lost }

    public Vector3 Goal => movementPath[^1];

    Vector3 Place => walker.Transform.Position;

    Vector3 Direction => ((movementPath[curMovementIndex] - Place) with { Y = 0 }).Normalized();

    /// <summary>Plans the path. Returns false if none leads to the goal.</summary>
    public bool Begin(Vector3 goal)
    {
        meetings = 0;
        return Plan(goal);
    }

    /// <summary>Moves the walker for one frame.</summary>
    public Result GoOn()
    {
        if (walker.IsMoving) return Result.Walks;
        if (waits > 0)
        {
            waits -= Clock.Delta;
            return waits > 0 || Plan(Goal) ? Result.Walks : Result.Lost;
        }
        if (Vector3.Distance(Place with { Y = 0 }, movementPath[curMovementIndex] with { Y = 0 }) <= walker.AIData.MOVE_SPEED * Clock.Delta && ++curMovementIndex == movementPath.Count)
            return Result.Arrived;
        if (FindInTheWay() is { } other)
        {
            if (++meetings > MostMeetings) return Result.Lost;
            waits = Chance.Between(0.5f, 1.5f);
            walker.PlayAnimation("Idle");
            walker.TurnTo(walker.GetVisibleDirection(other));
            walker.LookAt(other.CharacterHead, waits + 1);
            return Result.Walks;
        }
        walker.PlayAnimation("Walk");
        walker.SimpleMove(Direction);
        return Result.Walks;
    }

    bool Plan(Vector3 goal)
    {
        avoided = Core.GetSystem<InteractSystem>()!.GetOthers(walker).ToDictionary(static other => other, static other => other.Transform.Position);
        var path = Core.GetSystem<PathFindingSystem>()!.GetAStarPath(Place, goal, [.. avoided.Values]);
        if (path.Count == 0) return false;
        (movementPath, curMovementIndex) = (path, 0);
        if (Angles.AngleBetween(walker.Transform.Forward, Direction) > 60) walker.TurnTo(Direction);
        return true;
    }

    /// <summary>Returns a companion with whom the walker would collide. Null if the path is free.</summary>
    DormCharacter? FindInTheWay() => Core.GetSystem<InteractSystem>()!.GetOthers(walker).Find(other =>
    {
        // The path already leads around companions that have not moved. If they counted, nobody could leave a position close beside one who stays there.
        if (avoided.TryGetValue(other, out var position) && position == other.Transform.Position) return false;
        var toOther = (other.Transform.Position - Place) with { Y = 0 };
        var (distance, ahead) = (toOther.Length(), Vector3.Dot(toOther.Normalized(), Direction));
        return distance < Polite && ahead > 0.6f || distance < PathFindingSystem.MinDistance && ahead > 0;
    });
}
