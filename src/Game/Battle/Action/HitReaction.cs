namespace Kelto.BattleScene;

/// <summary>
/// Moves the body when it is hit, in addition to the hurt animation: it is squashed, tilts and trembles, and swings back after the hit stop.
/// Also turns the backward steps of the hurt animation away from the hit, and shortens them where there is no room.
/// </summary>
sealed class HitReaction(Character unit)
{
    /// <summary>Seconds the body stays tilted before it swings back.</summary>
    const float Hold = 0.11f;

    /// <summary>How fast the body swings, in radians per second, and how fast it comes to rest.</summary>
    const float Pace = 12, Calm = 5.5f;

    /// <summary>Seconds after which the body is at rest.</summary>
    const float Length = 1;

    const float PushDistance = 0.05f, Tremble = 0.045f, TrembleFrequency = 80, TrembleDamping = 6;

    /// <summary>Seconds the hit lights the unit up.</summary>
    const float FlashSeconds = 0.05f;

    static readonly Color flash = Color.Parse("#FFF6DCB0");

    /// <summary>Share of the collider's radius that touches the ground. The body tilts over its edge.</summary>
    const float GroundedShare = 0.5f;

    /// <summary>The farthest that a hurt animation moves the unit back, in world units.</summary>
    const float LongestStagger = 1.1f;

    /// <summary>Precision of the search for free ground, in world units.</summary>
    const float Step = 0.1f, Level = 0.1f;

    static readonly string[] staggerStates = ["1_BeatenS01", "1_BeatenS03", "1_BeatenS04", "1_BeatenS05", "Exit"];

    readonly CharacterModel model = unit.model!;
    readonly Vector3 size = unit.model!.RootTransform.LocalScale;

    /// <summary>How much the material gives way: a soft body is squashed, a hard one only tilts.</summary>
    readonly (float Squash, float Tilt) give = unit.Asset?.madeOf switch
    {
        "iron" or "stone" => (0.05f, 9),
        "wood" => (0.09f, 9),
        "cloth" => (0.18f, 9),
        _ => (0.15f, 7),
    };

    Vector3 way;
    float force, hitTime = float.NegativeInfinity, hitRealTime = float.NegativeInfinity;

    /// <summary>The share of <see cref="LongestStagger"/> that is free behind the unit.</summary>
    float room;

    bool isLit;

    /// <summary>Starts the reaction.</summary>
    /// <param name="from">The position from which the hit comes.</param>
    /// <param name="force">1 for a normal hit.</param>
    public void Begin(Vector3 from, float force)
    {
        way = Tools.GetDirectionHorizon(from, model.Transform.Position);
        (this.force, room, hitTime, hitRealTime) = (force, FindFreeDistance() / LongestStagger, Clock.Time, Clock.UnscaledTime);
    }

    /// <summary>Changes this frame's pose.</summary>
    public void Show()
    {
        var root = model.RootTransform;
        if (root.LocalPosition is { Z: < 0 } stagger && Array.Exists(staggerStates, model.IsPlayingAnimation))
            root.Position = model.Transform.Position + way * (-stagger.Z * room) + Vector3.UnitY * stagger.Y;

        var time = MathF.Max(Clock.Time - hitTime - Hold, 0);
        root.LocalScale = size;
        ShowFlash();
        if (time > Length) return;
        var swing = force * MathF.Exp(-Calm * time) * MathF.Cos(Pace * time);
        var tremble = MathF.Exp(-TrembleDamping * (Clock.UnscaledTime - hitRealTime)) * MathF.Sin(TrembleFrequency * (Clock.UnscaledTime - hitRealTime));
        var (tilt, along) = (give.Tilt * swing, Vector3.Transform(way, Quaternion.Conjugate(root.Rotation)));
        // The edge that is farther from the attacker stays on the ground.
        root.Position += way * (PushDistance * swing + Tremble * force * tremble) + Vector3.UnitY * (model.ColliderScale * GroundedShare * MathF.Sin(MathF.Abs(tilt) * MathF.PI / 180));
        root.LocalScale = size * (Vector3.One - new Vector3(along.X * along.X, -0.5f, along.Z * along.Z) * (give.Squash * swing));
        root.Rotation = Angles.About(Vector3.Cross(Vector3.UnitY, way), tilt) * root.Rotation;
    }

    /// <summary>Lights the unit up for a moment. A strong hit already lights the whole arena.</summary>
    void ShowFlash()
    {
        var wasLit = isLit;
        isLit = !Impact.IsStrongHitShown && Clock.UnscaledTime - hitRealTime < FlashSeconds;
        if (isLit != wasLit) model.SetModelGhostColor(isLit ? flash : Color.Clear, Color.Clear);
    }

    /// <summary>Returns how far behind the unit the ground is level and not taken by another unit.</summary>
    float FindFreeDistance()
    {
        var (start, others) = (model.Transform.Position, unit.Fight.Characters.StandingList.FindAll(other => other != unit && other.model is not null));
        var free = 0f;
        while (free < LongestStagger && IsFree(start + way * (free + Step))) free += Step;
        return free;

        bool IsFree(Vector3 place) => Tools.OnFloor(place).Length() < unit.Fight.Radius && MathF.Abs(unit.Fight.Terrain.GetHeight(place + way * unit.ColliderRadius) - start.Y) < Level
            && !others.Exists(other => IsTaken(place, other, other.model!.Transform.Position) || IsTaken(place, other, other.FallPosition));

        bool IsTaken(Vector3 place, Character other, Vector3 body) => Tools.GetDistanceHorizon(place, body) < unit.ColliderRadius + other.ColliderRadius
            && Tools.GetDistanceHorizon(place, body) < Tools.GetDistanceHorizon(start, body);
    }
}
