namespace Kelto.BattleScene;

/// <summary>
/// Moves the body of a unit after a hit, in addition to the hurt animation: the body is compressed, tilts and trembles, and then swings back. During the hurt
/// animation, the unit also steps back from the hit. This class selects the direction, and shortens the steps if there is little space.
/// </summary>
sealed class HitReaction(Character unit)
{
    /// <summary>After a hit, the body tilts. This is the time until it swings back, in seconds.</summary>
    const float TiltSeconds = 0.11f;

    /// <summary>
    /// After a hit, the body swings back and forth. <c>SwingSpeed</c> is the speed of this movement, in radians per second. <c>SwingDamping</c> defines how
    /// fast the movement becomes weaker: with a higher value, it ends earlier.
    /// </summary>
    const float SwingSpeed = 12, SwingDamping = 5.5f;

    /// <summary>After a hit, the body swings back and forth. This is the time after which it stands still again, in seconds.</summary>
    const float SwingSeconds = 1;

    const float PushDistance = 0.05f, Tremble = 0.045f, TrembleFrequency = 80, TrembleDamping = 6;

    /// <summary>Time for which the unit is brighter after a hit, in seconds.</summary>
    const float FlashSeconds = 0.05f;

    static readonly Color flash = Color.Parse("#FFF6DCB0");

    /// <summary>
    /// After a hit, the body tilts like a bottle that is pushed: over the edge of its round base. This is the radius of the base, as a fraction (0 to 1) of the
    /// collider's radius.
    /// </summary>
    const float GroundRadius = 0.5f;

    /// <summary>Maximum distance that a hurt animation moves the unit back, in world units.</summary>
    const float MaxStagger = 1.1f;

    /// <summary>
    /// A hit pushes the unit back only over free and level ground. To find it, the ground behind the unit is checked in steps of <c>CheckDistance</c>. It
    /// counts as level if its height differs from the unit's height by at most <c>MaxHeightDifference</c>. Both are in world units.
    /// </summary>
    const float CheckDistance = 0.1f, MaxHeightDifference = 0.1f;

    static readonly string[] staggerStates = ["1_BeatenS01", "1_BeatenS03", "1_BeatenS04", "1_BeatenS05", "Exit"];

    readonly CharacterModel model = unit.model!;
    readonly Vector3 size = unit.model!.RootTransform.LocalScale;

    /// <summary>
    /// How much a hit changes the body, depending on its material. <c>Squash</c> is the change of the body's size, as a fraction (0 to 1). <c>Tilt</c> is an
    /// angle in degrees.
    /// </summary>
    readonly (float Squash, float Tilt) bodyResponse = unit.Asset?.madeOf switch
    {
        "iron" or "stone" => (0.05f, 9),
        "wood" => (0.09f, 9),
        "cloth" => (0.18f, 9),
        _ => (0.15f, 7),
    };

    Vector3 hitDirection;
    float force, hitTime = float.NegativeInfinity, hitRealTime = float.NegativeInfinity;

    /// <summary>A hurt animation moves the unit back. If there is little space behind the unit, this factor (0 to 1) shortens the movement.</summary>
    float staggerScale;

    bool isLit;

    /// <summary>Starts the reaction to a hit.</summary>
    /// <param name="from">Position from which the hit comes.</param>
    /// <param name="force">Strength of the reaction, as a factor; 1 for a normal hit.</param>
    public void Begin(Vector3 from, float force)
    {
        hitDirection = Tools.GetDirectionHorizon(from, model.Transform.Position);
        (this.force, staggerScale, hitTime, hitRealTime) = (force, FindFreeDistance() / MaxStagger, Clock.Time, Clock.UnscaledTime);
    }

    /// <summary>Moves the body as far as the reaction to the hit requires in this frame. Called in every frame after the animation has set the pose.</summary>
    public void Show()
    {
        var root = model.RootTransform;
        if (root.LocalPosition is { Z: < 0 } stagger && Array.Exists(staggerStates, model.IsPlayingAnimation))
            root.Position = model.Transform.Position + hitDirection * (-stagger.Z * staggerScale) + Vector3.UnitY * stagger.Y;

        var time = MathF.Max(Clock.Time - hitTime - TiltSeconds, 0);
        root.LocalScale = size;
        ShowFlash();
        if (time > SwingSeconds) return;
        var swing = force * MathF.Exp(-SwingDamping * time) * MathF.Cos(SwingSpeed * time);
        var tremble = MathF.Exp(-TrembleDamping * (Clock.UnscaledTime - hitRealTime)) * MathF.Sin(TrembleFrequency * (Clock.UnscaledTime - hitRealTime));
        var (tilt, along) = (bodyResponse.Tilt * swing, Vector3.Transform(hitDirection, Quaternion.Conjugate(root.Rotation)));
        // Raise the body a little while it tilts. Otherwise, its lower edge would sink into the ground.
        root.Position += hitDirection * (PushDistance * swing + Tremble * force * tremble) + Vector3.UnitY * (model.ColliderScale * GroundRadius * MathF.Sin(MathF.Abs(tilt) * MathF.PI / 180));
        root.LocalScale = size * (Vector3.One - new Vector3(along.X * along.X, -0.5f, along.Z * along.Z) * (bodyResponse.Squash * swing));
        root.Rotation = Angles.AroundAxis(Vector3.Cross(Vector3.UnitY, hitDirection), tilt) * root.Rotation;
    }

    /// <summary>Makes the unit brighter for a moment. Does nothing during a strong hit, which already lights up the whole arena.</summary>
    void ShowFlash()
    {
        var wasLit = isLit;
        isLit = !Impact.IsStrongHitShown && Clock.UnscaledTime - hitRealTime < FlashSeconds;
        if (isLit != wasLit) model.SetModelGhostColor(isLit ? flash : Color.Clear, Color.Clear);
    }

    /// <summary>Returns how far a hit can push the unit back, in world units. The ground must be level there, and no other unit may be in the way.</summary>
    float FindFreeDistance()
    {
        var (start, others) = (model.Transform.Position, unit.Fight.Characters.StandingList.FindAll(other => other != unit && other.model is not null));
        var free = 0f;
        while (free < MaxStagger && IsFree(start + hitDirection * (free + CheckDistance))) free += CheckDistance;
        return free;

        bool IsFree(Vector3 position) => Tools.OnFloor(position).Length() < unit.Fight.Radius
            && MathF.Abs(unit.Fight.Terrain.GetHeight(position + hitDirection * unit.ColliderRadius) - start.Y) < MaxHeightDifference
            && !others.Exists(other => IsTaken(position, other, other.model!.Transform.Position) || IsTaken(position, other, other.FallPosition));

        bool IsTaken(Vector3 position, Character other, Vector3 body) => Tools.GetDistanceHorizon(position, body) < unit.ColliderRadius + other.ColliderRadius
            && Tools.GetDistanceHorizon(position, body) < Tools.GetDistanceHorizon(start, body);
    }
}
