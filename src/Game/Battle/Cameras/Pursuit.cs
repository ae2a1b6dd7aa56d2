namespace Kelto.BattleScene;

/// <summary>An attack that the camera goes along with: somebody and those whom she attacks, always seen from the same side.</summary>
/// <param name="IsApart">It stays with her who throws, and then cuts to where that arrives.</param>
sealed record Pursuit(Character Unit, Character[] Targets, CameraView View, float Yaw, bool IsApart)
{
    /// <summary>Where somebody is about to come down.</summary>
    Body? ahead;

    /// <summary>She has reached her target, and one sees all that becomes of it.</summary>
    bool isThere;

    /// <summary>From so far away she strikes. Until she is there, one sees no more than the ground before her, or both would be small.</summary>
    public float Reach { get; set; } = float.PositiveInfinity;

    /// <summary>With several targets, the one with whom she is busy.</summary>
    public Character Target { get; set; } = Targets.FirstOrDefault(Unit);

    /// <summary>Whom the picture is to show.</summary>
    public Body[] Wanted
    {
        get
        {
            var (actor, target) = (Body.Fighting(Unit), Target);
            if (IsApart) return [actor];
            var struck = Within(actor, Body.Fighting(target).Struck);
            return [actor, struck, Reeling(actor, struck), .. isThere ? [Body.Flying(target), ahead ?? actor] : Array.Empty<Body>()];
        }
    }

    /// <summary>Who must not leave it even while it is on its way there.</summary>
    public Body[] Kept
    {
        get
        {
            var (actor, target) = (Body.Of(Unit), Target);
            if (IsApart) return [actor];
            var struck = Within(actor, Body.Of(target));
            return [actor, struck, Reeling(actor, struck), .. isThere ? [Body.Flying(target), Body.Face(target)] : Array.Empty<Body>()];
        }
    }

    /// <summary>Asks whether she is there by now.</summary>
    public void Update()
    {
        const float near = 0.1f;
        isThere |= Vector3.Distance(Body.Of(Unit).Feet, Body.Of(Target).Feet) < Reach + near;
    }

    /// <summary>Somebody leaps or is thrown. Where she comes down is seen before she is there.</summary>
    public void LookAhead(Body landing) => (ahead, Reach, isThere) = (landing, float.PositiveInfinity, true);

    /// <summary>Where a blow takes her face before her feet follow.</summary>
    static Body Reeling(Body actor, Body struck)
    {
        const float reel = 0.6f;
        return struck with { Feet = struck.Feet + Tools.GetDirectionHorizon(actor.Feet, struck.Feet) * reel };
    }

    Body Within(Body actor, Body target)
    {
        var way = target.Feet - actor.Feet;
        return way.Length() > Reach ? target with { Feet = actor.Feet + way.Normalized() * Reach } : target;
    }
}
