namespace Kelto.BattleScene;

/// <summary>Stores how the camera follows an attack: the units, the view, and the side from which the camera shows them.</summary>
/// <param name="IsTargetDistant">
/// True if the target is too far away to show both units in one view. The camera then shows only the attacker, and later jumps to the target.
/// </param>
sealed record Pursuit(Character Unit, Character[] Targets, CameraView View, float Yaw, bool IsTargetDistant)
{
    /// <summary>
    /// Space that a unit will need at the place where it lands soon. The camera shows this place in advance. Null if no unit is about to land.
    /// </summary>
    Body? ahead;

    /// <summary>True after the attacker has reached its target.</summary>
    bool hasReachedTarget;

    /// <summary>
    /// Distance between attacker and target at the moment of the strike, in world units. As long as the attacker is farther away, the camera shows the space in
    /// front of the attacker instead of the target. Otherwise, both units would be too small.
    /// </summary>
    public float StrikeDistance { get; set; } = float.PositiveInfinity;

    /// <summary>The target that the attacker is attacking now.</summary>
    public Character Target { get; set; } = Targets.FirstOrDefault(Unit);

    /// <summary>The units and places that should be visible. The camera moves to show them.</summary>
    public Body[] WantedBodies
    {
        get
        {
            var (actor, target) = (Body.OfArmedUnit(Unit), Target);
            if (IsTargetDistant) return [actor];
            var targetBody = LimitDistance(actor, Body.OfArmedUnit(target).WithBarSpace);
            return [actor, targetBody, GetRecoilSpace(actor, targetBody), .. hasReachedTarget ? [Body.OfHip(target), ahead ?? actor] : Array.Empty<Body>()];
        }
    }

    /// <summary>The units and places that must never leave the screen, even while the camera is still moving.</summary>
    public Body[] RequiredBodies
    {
        get
        {
            var (actor, target) = (Body.Of(Unit), Target);
            if (IsTargetDistant) return [actor];
            var targetBody = LimitDistance(actor, Body.Of(target));
            return [actor, targetBody, GetRecoilSpace(actor, targetBody), .. hasReachedTarget ? [Body.OfHip(target), Body.Face(target)] : Array.Empty<Body>()];
        }
    }

    /// <summary>Checks whether the attacker has reached its target. The camera system calls this method in every frame.</summary>
    public void Update()
    {
        const float near = 0.1f;
        hasReachedTarget |= Vector3.Distance(Body.Of(Unit).Feet, Body.Of(Target).Feet) < StrikeDistance + near;
    }

    /// <summary>Lets the camera show the place where a unit will land, before the unit arrives there.</summary>
    public void AddLandingPosition(Body landing) => (ahead, StrikeDistance, hasReachedTarget) = (landing, float.PositiveInfinity, true);

    /// <summary>Returns the space that the target's head needs when a hit pushes it back.</summary>
    static Body GetRecoilSpace(Body actor, Body target)
    {
        const float reel = 0.6f;
        return target with { Feet = target.Feet + Tools.GetDirectionHorizon(actor.Feet, target.Feet) * reel };
    }

    Body LimitDistance(Body actor, Body target)
    {
        var direction = target.Feet - actor.Feet;
        return direction.Length() > StrikeDistance ? target with { Feet = actor.Feet + direction.Normalized() * StrikeDistance } : target;
    }
}
