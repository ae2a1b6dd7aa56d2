namespace Engine;

/// <summary>
/// Simulates hair and cloth: a joint and its children follow the movements of the character with a delay. All four parameters range from 0 to 1.
/// <see cref="Damping"/> stops the swinging sooner. <see cref="Elasticity"/> returns the joints to their pose faster. <see cref="Stiffness"/> limits how far
/// they can leave it. <see cref="Inertia"/> is the part of the character's movement that they follow without delay.
/// </summary>
public sealed class SpringBone : Component
{
    const float Step = 1 / 60f;

    // If the character moves farther than this in one frame, in world units, it was teleported. The joints then move with it and do not swing.
    const float TeleportDistance = 2;

    readonly List<Particle> particles = [];
    Vector3 lastPosition;
    Vector3 gravityInRestPose;
    float time;

    /// <summary>The joint from which the chain starts. It rotates, but keeps its position.</summary>
    [Authored] public Transform? Root { get; set; }

    [Authored] public float Damping { get; set; } = 0.1f;

    [Authored] public float Elasticity { get; set; } = 0.1f;

    [Authored] public float Stiffness { get; set; } = 0.1f;

    /// <summary>Sets stiffness and elasticity together: 0 is almost rigid, 1 hangs loosely.</summary>
    public float Softness
    {
        get => MathF.Round(1 - Stiffness, 3);
        set => (Elasticity, Stiffness) = (float.Lerp(0.3f, 0.03f, MathF.Sqrt(value)), 1 - value);
    }

    [Authored] public float Inertia { get; set; }

    /// <summary>Thickness of the joints for collisions, in world units.</summary>
    [Authored] public float Radius { get; set; }

    /// <summary>Length of the last joint, as a multiple of the one before it. Without a length, the last joint cannot rotate.</summary>
    [Authored] public float EndLength { get; set; }

    /// <summary>End of the last joint, in the coordinates of this joint. Use either this value or <see cref="EndLength"/>.</summary>
    [Authored] public Vector3 EndOffset { get; set; }

    /// <summary>
    /// Gravity that acts on the joints when the character leaves its rest pose, for example when it bows. In the rest pose it has no effect, because the
    /// modelled shape already hangs down.
    /// </summary>
    [Authored] public Vector3 Gravity { get; set; }

    /// <summary>
    /// Direction and strength of the gravity in the rest pose, in the coordinates of the root joint. If it is zero, the pose in which the character first
    /// appears counts as its rest pose.
    /// </summary>
    [Authored] public Vector3 GravityAtRest { get; set; }

    /// <summary>Additional force on the joints, such as wind. Unlike <see cref="Gravity"/>, it also acts in the rest pose.</summary>
    [Authored] public Vector3 Force { get; set; }

    [Authored] public List<SpringCollider>? Colliders { get; set; }

    /// <summary>Axis of each joint along which it does not swing; null for none.</summary>
    [Authored] public Axis? FreezeAxis { get; set; }

    protected override void OnDisabled()
    {
        foreach (var particle in particles) particle.Restore();
        particles.Clear();
    }

    protected override void OnLateUpdate()
    {
        if (Root is not { } root) return;
        // Start the simulation in the first frame, not when the character is created, because it may be moved to its position afterwards.
        if (particles.Count == 0)
        {
            Add(root, Vector3.Zero, null);
            (lastPosition, time) = (Transform.Position, 0);
            gravityInRestPose = GravityAtRest != default ? GravityAtRest : Vector3.Transform(Gravity, Quaternion.Conjugate(root.Rotation));
        }
        foreach (var particle in particles) particle.Restore();
        var moved = Transform.Position - lastPosition;
        lastPosition = Transform.Position;
        foreach (var particle in particles) particle.Shift(moved.Length() > TeleportDistance ? moved : moved * Inertia);

        var pull = Force + Gravity - Vector3.Transform(gravityInRestPose, root.Rotation);
        for (time += Clock.Delta; time >= Step; time -= Step)
            foreach (var particle in particles) Move(particle, pull * Step * Step);
        foreach (var particle in particles) particle.RotateBone();
    }

    void Add(Transform bone, Vector3 endOffset, Particle? parentParticle)
    {
        var particle = new Particle(bone, endOffset, parentParticle);
        particles.Add(particle);
        if (endOffset != Vector3.Zero) return;
        foreach (var child in bone.Children) Add(child, Vector3.Zero, particle);
        if (bone.Children.Count > 0) return;
        var end = EndLength > 0 && bone.Parent is { } parent ? bone.ToLocal(bone.Position + (bone.Position - parent.Position) * EndLength) : EndOffset;
        if (end != Vector3.Zero) Add(bone, end, particle);
    }

    void Move(Particle particle, Vector3 pull)
    {
        var targetPosition = particle.PositionInPose;
        if (particle.Parent is not { } parent)
        {
            particle.Position = targetPosition;
            return;
        }
        var offset = targetPosition - parent.PositionInPose;
        targetPosition = parent.Position + offset;
        var position = particle.MoveByVelocity(1 - Damping) + pull;
        position += (targetPosition - position) * Elasticity;

        var maxDistance = offset.Length() * 2 * (1 - Stiffness);
        if (Vector3.Distance(position, targetPosition) > maxDistance) position = targetPosition + (position - targetPosition).Normalized() * maxDistance;
        for (var i = 0; i < Colliders?.Count; i++)
            if (Colliders[i].IsRunning) Colliders[i].Push(ref position, Radius);
        if (FreezeAxis is { } frozen)
        {
            var axis = parent.Bone.DirectionToWorld(frozen.ToVector());
            position -= axis * Vector3.Dot(position - targetPosition, axis);
        }
        particle.Position = parent.Position + (position - parent.Position).Normalized() * offset.Length();
    }

    /// <summary>Simulates the end of a joint, and rotates the joint toward it.</summary>
    sealed class Particle
    {
        readonly Vector3 endOffset;
        Vector3 lastPosition;
        Quaternion poseRotation;
        Quaternion simulatedRotation;
        int childCount;

        public Particle(Transform bone, Vector3 endOffset, Particle? parent)
        {
            (Bone, this.endOffset, Parent) = (bone, endOffset, parent);
            (poseRotation, simulatedRotation) = (bone.LocalRotation, bone.LocalRotation);
            Position = lastPosition = PositionInPose;
            if (parent is not null) parent.childCount++;
        }

        public Transform Bone { get; }

        public Particle? Parent { get; }

        public Vector3 Position { get; set; }

        /// <summary>Position in the animated pose, without simulation.</summary>
        public Vector3 PositionInPose => Bone.ToWorld(endOffset);

        public void Shift(Vector3 offset)
        {
            Position += offset;
            lastPosition += offset;
        }

        /// <summary>Moves the point by its velocity and returns its new position.</summary>
        /// <param name="velocityFactor">Fraction of the velocity that remains after damping.</param>
        public Vector3 MoveByVelocity(float velocityFactor)
        {
            var next = Position + (Position - lastPosition) * velocityFactor;
            lastPosition = Position;
            return next;
        }

        /// <summary>
        /// Resets the rotation to that of the pose. If an animation has rotated the joint since the last frame, that rotation is the new pose.
        /// </summary>
        public void Restore()
        {
            if (Bone.LocalRotation == simulatedRotation) Bone.LocalRotation = poseRotation;
            else poseRotation = Bone.LocalRotation;
        }

        /// <summary>Rotates the parent joint toward this point. A joint with several children cannot point to all of them, so it keeps its rotation.</summary>
        public void RotateBone()
        {
            if (Parent is not { childCount: 1 } parent) return;
            var bone = parent.Bone;
            bone.Rotation = Angles.RotationBetween(PositionInPose - bone.Position, Position - parent.Position) * bone.Rotation;
            parent.simulatedRotation = bone.LocalRotation;
        }
    }
}
