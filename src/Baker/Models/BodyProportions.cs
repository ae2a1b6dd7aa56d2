namespace Baker.Models;

/// <summary>
/// Changes the body that all characters share to the proportions of one character. It moves the joints, and all surfaces move with them. So hair, clothes and
/// equipment are built once for the shared body and fit every character.
/// </summary>
sealed class BodyProportions
{
    /// <summary>Length of one model unit in the finished model of a character of average height, in meters.</summary>
    public const float Scale = 1.1f;

    // The shared body has a large head and short limbs, because hair and clothes are easier to design on it.
    // These factors for the lengths of legs and arms turn it into an adult who is nearly six heads tall.
    const float Legs = 1.33f;
    const float Arms = 1.22f;
    const float LimbThickness = 0.91f;
    const float ChinLength = 0.01f;
    static readonly Vector3 Head = new(0.618f, 0.668f, 0.636f);

    readonly CharacterParameters parameters;
    readonly Skeleton sharedBody;
    readonly Vector3[] positions;
    readonly Vector3[] scales;
    readonly int head, neck, chest;

    public BodyProportions(CharacterParameters parameters, Skeleton sharedBody)
    {
        (this.parameters, this.sharedBody) = (parameters, sharedBody);
        (head, neck, chest) = (sharedBody["Head"], sharedBody["Neck"], sharedBody["Chest"]);
        scales = [.. sharedBody.Joints.Select(joint => ScaleOf(joint.Name))];
        positions = new Vector3[scales.Length];
        // Longer legs raise the rest of the body. The feet stay on the ground.
        var longer = (sharedBody.PositionOf("Thigh_L").Y - sharedBody.PositionOf("Foot_L").Y) * (parameters.Legs * Legs - 1);
        for (var i = 0; i < positions.Length; i++)
        {
            var joint = sharedBody.Joints[i];
            positions[i] = joint.Parent >= 0 ? Move(joint.Parent, joint.Position) : joint.Name == "Hips" ? joint.Position + new Vector3(0, longer, 0) : joint.Position;
        }
    }

    /// <summary>The skeleton with the character's proportions.</summary>
    public Skeleton Joints => sharedBody.Moved(Move);

    /// <summary>Returns the position of a point on this character.</summary>
    /// <param name="point">Position on the shared body.</param>
    public Vector3 Fit(Vector3 point, SkinWeights weights)
    {
        var position = Move(weights.JointA, point) * (1 - weights.WeightB - weights.WeightC - weights.WeightD);
        if (weights.WeightB > 0) position += Move(weights.JointB, point) * weights.WeightB;
        if (weights.WeightC > 0) position += Move(weights.JointC, point) * weights.WeightC;
        if (weights.WeightD > 0) position += Move(weights.JointD, point) * weights.WeightD;
        return position;
    }

    Vector3 Move(int joint, Vector3 point)
    {
        var shaped = joint == head ? ShapeHead(point) : joint == chest ? ShapeChest(point) : point;
        return positions[joint] + (shaped - sharedBody.Joints[joint].Position) * scales[joint];
    }

    /// <summary>Moves a point of the chest, so that the collar stays as wide as the neck even if the shoulders are broad.</summary>
    Vector3 ShapeChest(Vector3 point)
    {
        var collarNearness = Curve.Step(0.99f, 1.06f, point.Y) * Curve.Step(0.125f, 0.060f, MathF.Abs(point.X));
        return point with { X = point.X * float.Lerp(1, scales[neck].X / scales[chest].X, collarNearness) };
    }

    /// <summary>
    /// Moves a point of the head to fit the character's cheeks, jaw and chin. Points above the eyes stay where they are; hair beside the face moves as well.
    /// </summary>
    Vector3 ShapeHead(Vector3 point)
    {
        var below = Curve.Step(0.03f, -0.16f, point.Y - CharacterBuilder.HeadCenter.Y);
        var down = Math.Clamp(CharacterBuilder.HeadCenter.Y - 0.05f - point.Y, 0, 0.15f);
        var besideCheeks = MathF.Exp(-MathF.Pow((point.Y - CharacterBuilder.HeadCenter.Y + 0.060f) / 0.050f, 2));
        return new Vector3(point.X * (1 + (parameters.Jaw - 1) * below + (parameters.Cheeks - 1) * besideCheeks), point.Y - down * (parameters.Chin - 1 + ChinLength), point.Z);
    }

    Vector3 ScaleOf(string joint)
    {
        var limb = (1 + (parameters.Build - 1) * 0.7f) * LimbThickness;
        return joint switch
        {
            "Hips" => new(parameters.Build * parameters.Hips * 0.99f, 1, parameters.Build * parameters.Hips * 0.97f),
            "Waist" => new(parameters.Build * parameters.Waist * 0.82f, 1, parameters.Build * (0.5f + 0.5f * parameters.Waist) * 0.84f),
            "Chest" or "Shoulder_L" or "Shoulder_R" => new(parameters.Build * parameters.Shoulders * 1.07f, 1, parameters.Build * 0.96f),
            "Cape" => new(parameters.Build * parameters.Shoulders, 1.2f, parameters.Build),
            "Neck" => new(limb * 1.28f, parameters.Neck * 0.6f, limb * 1.22f),
            "UpperArm_L" or "UpperArm_R" or "LowerArm_L" or "LowerArm_R" => new(limb * parameters.Arms * 1.08f, Arms, limb * parameters.Arms * 1.08f),
            "Thigh_L" or "Thigh_R" or "Leg_L" or "Leg_R" or "Lap_L" or "Lap_R" or "Hem_L" or "Hem_R" => new(limb, parameters.Legs * Legs, limb),
            "Hand_L" or "Hand_R" or "Fingers_L" or "Fingers_R" or "Tips_L" or "Tips_R" or "Ends_L" or "Ends_R" => new(0.94f),
            "Foot_L" or "Foot_R" => new(0.93f, 1, 0.95f),
            "Head" => Head * parameters.Head,
            "Tail" or "Tail2" => new Vector3(0.74f, 1.03f, 0.76f) * parameters.Head,
            _ => Vector3.One,
        };
    }
}
