namespace Engine;

/// <summary>
/// Lets a bone and all below it trail behind, as hair and cloth do. Between 0 and 1 more damping calms it sooner,
/// more elasticity draws it back faster, more stiffness keeps it closer to its pose, more inertia takes it along with the figure.
/// </summary>
public sealed class SpringBone : Component
{
    const float Step = 1 / 60f;

    // Farther than this nobody moves in a frame: whoever does was put there.
    const float Leap = 2;

    readonly List<Particle> particles = [];
    Vector3 lastPlace;
    Vector3 heldGravity;
    float time;

    /// <summary>The bone that everything hangs from. It turns, but stays in its place.</summary>
    [Authored] public Transform? Root { get; set; }

    [Authored] public float Damping { get; set; } = 0.1f;

    [Authored] public float Elasticity { get; set; } = 0.1f;

    [Authored] public float Stiffness { get; set; } = 0.1f;

    /// <summary>Both in one: from 0, which hardly gives way, to 1, which hangs like a rag.</summary>
    public float Softness
    {
        get => MathF.Round(1 - Stiffness, 3);
        set => (Elasticity, Stiffness) = (float.Lerp(0.3f, 0.03f, MathF.Sqrt(value)), 1 - value);
    }

    [Authored] public float Inertia { get; set; }

    /// <summary>How thick it is to its colliders.</summary>
    [Authored] public float Radius { get; set; }

    /// <summary>How much longer the last bone is than the one before it, so that it can turn too.</summary>
    [Authored] public float EndLength { get; set; }

    /// <summary>The same as a place in the last bone's own space.</summary>
    [Authored] public Vector3 EndOffset { get; set; }

    /// <summary>Pulls only as far as the pose has turned away from how it hangs at rest.</summary>
    [Authored] public Vector3 Gravity { get; set; }

    /// <summary>What the root feels of that at rest, in its own space. Without it, she is taken to be at rest when she is first seen.</summary>
    [Authored] public Vector3 GravityAtRest { get; set; }

    /// <summary>Always pulls.</summary>
    [Authored] public Vector3 Force { get; set; }

    [Authored] public List<SpringCollider>? Colliders { get; set; }

    /// <summary>The axis of each bone along which it does not swing.</summary>
    [Authored] public Axis? FreezeAxis { get; set; }

    protected override void OnDisabled()
    {
        foreach (var particle in particles) particle.Restore();
        particles.Clear();
    }

    protected override void OnLateUpdate()
    {
        if (Root is not { } root) return;
        // Whoever appears is placed first; what hangs on her must not swing from wherever she was made.
        if (particles.Count == 0)
        {
            Add(root, Vector3.Zero, null);
            (lastPlace, time) = (Transform.Position, 0);
            heldGravity = GravityAtRest != default ? GravityAtRest : Vector3.Transform(Gravity, Quaternion.Conjugate(root.Rotation));
        }
        foreach (var particle in particles) particle.Restore();
        var moved = Transform.Position - lastPlace;
        lastPlace = Transform.Position;
        foreach (var particle in particles) particle.Shift(moved.Length() > Leap ? moved : moved * Inertia);

        var pull = Force + Gravity - Vector3.Transform(heldGravity, root.Rotation);
        for (time += Clock.Delta; time >= Step; time -= Step)
            foreach (var particle in particles) Move(particle, pull * Step * Step);
        foreach (var particle in particles) particle.TurnBone();
    }

    void Add(Transform bone, Vector3 beyond, Particle? above)
    {
        var particle = new Particle(bone, beyond, above);
        particles.Add(particle);
        if (beyond != Vector3.Zero) return;
        foreach (var child in bone.Children) Add(child, Vector3.Zero, particle);
        if (bone.Children.Count > 0) return;
        var end = EndLength > 0 && bone.Parent is { } parent ? bone.ToLocal(bone.Position + (bone.Position - parent.Position) * EndLength) : EndOffset;
        if (end != Vector3.Zero) Add(bone, end, particle);
    }

    void Move(Particle particle, Vector3 pull)
    {
        var wanted = particle.PlaceInPose;
        if (particle.Above is not { } above)
        {
            particle.Place = wanted;
            return;
        }
        var arm = wanted - above.PlaceInPose;
        wanted = above.Place + arm;
        var place = particle.Fly(1 - Damping) + pull;
        place += (wanted - place) * Elasticity;

        var most = arm.Length() * 2 * (1 - Stiffness);
        if (Vector3.Distance(place, wanted) > most) place = wanted + (place - wanted).Normalized() * most;
        for (var i = 0; i < Colliders?.Count; i++)
            if (Colliders[i].IsRunning) Colliders[i].Push(ref place, Radius);
        if (FreezeAxis is { } frozen)
        {
            var axis = above.Bone.DirectionToWorld(frozen.ToVector());
            place -= axis * Vector3.Dot(place - wanted, axis);
        }
        particle.Place = above.Place + (place - above.Place).Normalized() * arm.Length();
    }

    /// <summary>The far end of a bone, which flies freely and turns the bone after it.</summary>
    sealed class Particle
    {
        readonly Vector3 beyond;
        Vector3 before;
        Quaternion posed;
        Quaternion turned;
        int ends;

        public Particle(Transform bone, Vector3 beyond, Particle? above)
        {
            (Bone, this.beyond, Above) = (bone, beyond, above);
            (posed, turned) = (bone.LocalRotation, bone.LocalRotation);
            Place = before = PlaceInPose;
            if (above is not null) above.ends++;
        }

        public Transform Bone { get; }

        public Particle? Above { get; }

        public Vector3 Place { get; set; }

        /// <summary>Where it would be if nothing swung.</summary>
        public Vector3 PlaceInPose => Bone.ToWorld(beyond);

        public void Shift(Vector3 way)
        {
            Place += way;
            before += way;
        }

        /// <summary>Where its own speed takes it.</summary>
        public Vector3 Fly(float share)
        {
            var next = Place + (Place - before) * share;
            before = Place;
            return next;
        }

        /// <summary>Undoes the last turn, unless an animation has posed the bone since.</summary>
        public void Restore()
        {
            if (Bone.LocalRotation == turned) Bone.LocalRotation = posed;
            else posed = Bone.LocalRotation;
        }

        /// <summary>Turns the bone above toward it. A bone with several ends cannot follow them all and stays.</summary>
        public void TurnBone()
        {
            if (Above is not { ends: 1 } above) return;
            var bone = above.Bone;
            bone.Rotation = Angles.Turning(PlaceInPose - bone.Position, Place - above.Place) * bone.Rotation;
            above.turned = bone.LocalRotation;
        }
    }
}
