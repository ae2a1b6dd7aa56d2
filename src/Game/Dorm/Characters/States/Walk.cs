namespace Kelto.DormScene;

/// <summary>
/// Moves a character along a path, around the furniture and other characters. If two characters meet, both stop, and one of them walks around the other.
/// </summary>
sealed class Walk(DormCharacter walker)
{
    /// <summary>Distance to another character ahead at which a walking character stops, in world units.</summary>
    const float StopDistance = PathFindingSystem.MinDistance + 0.1f;

    const int MaxMeetings = 3;

    List<Vector3> movementPath = [];

    /// <summary>Positions of the other characters when the path was planned.</summary>
    Dictionary<DormCharacter, Vector3> plannedPositions = [];

    int curMovementIndex, meetings;
    float waitSeconds;

    public enum Result { Walking, Arrived, Failed }

    public Vector3 Goal => movementPath[^1];

    Vector3 Position => walker.Transform.Position;

    Vector3 Direction => ((movementPath[curMovementIndex] - Position) with { Y = 0 }).Normalized();

    /// <summary>Plans the path. Returns false if no path leads to the destination.</summary>
    public bool Begin(Vector3 goal)
    {
        meetings = 0;
        return PlanPath(goal);
    }

    /// <summary>Moves the character for one frame.</summary>
    public Result Update()
    {
        if (walker.IsMoving) return Result.Walking;
        if (waitSeconds > 0)
        {
            waitSeconds -= Clock.Delta;
            return waitSeconds > 0 || PlanPath(Goal) ? Result.Walking : Result.Failed;
        }
        if (Vector3.Distance(Position with { Y = 0 }, movementPath[curMovementIndex] with { Y = 0 }) <= walker.AIData.MOVE_SPEED * Clock.Delta && ++curMovementIndex == movementPath.Count)
            return Result.Arrived;
        if (FindObstacle() is { } other)
        {
            if (++meetings > MaxMeetings) return Result.Failed;
            waitSeconds = Chance.Between(0.5f, 1.5f);
            walker.PlayAnimation("Idle");
            walker.TurnTo(walker.GetVisibleDirection(other));
            walker.LookAt(other.CharacterHead, waitSeconds + 1);
            return Result.Walking;
        }
        walker.PlayAnimation("Walk");
        walker.SimpleMove(Direction);
        return Result.Walking;
    }

    bool PlanPath(Vector3 goal)
    {
        plannedPositions = Core.GetSystem<InteractSystem>()!.GetOthers(walker).ToDictionary(static other => other, static other => other.Transform.Position);
        var path = Core.GetSystem<PathFindingSystem>()!.GetAStarPath(Position, goal, [.. plannedPositions.Values]);
        if (path.Count == 0) return false;
        (movementPath, curMovementIndex) = (path, 0);
        if (Angles.AngleBetween(walker.Transform.Forward, Direction) > 60) walker.TurnTo(Direction);
        return true;
    }

    /// <summary>Returns another character with which this one would collide; null if the path is free.</summary>
    DormCharacter? FindObstacle() => Core.GetSystem<InteractSystem>()!.GetOthers(walker).Find(other =>
    {
        // Ignore characters that have not moved since the path was planned, because the path already leads around them. Otherwise, a character could not walk
        // away from another one next to it.
        if (plannedPositions.TryGetValue(other, out var position) && position == other.Transform.Position) return false;
        var toOther = (other.Transform.Position - Position) with { Y = 0 };
        var (distance, cosine) = (toOther.Length(), Vector3.Dot(toOther.Normalized(), Direction));
        return distance < StopDistance && cosine > 0.6f || distance < PathFindingSystem.MinDistance && cosine > 0;
    });
}
