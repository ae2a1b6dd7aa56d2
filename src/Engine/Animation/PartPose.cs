namespace Engine;

/// <summary>What one part does in a pose, in the words and numbers of the one who wrote it.</summary>
sealed record PartPose(string Part, string Verb, Vector4 Value, Ease? Ease = null)
{
    public TrackKind Kind => Verb switch
    {
        "move" => TrackKind.Move,
        "turn" => TrackKind.Turn,
        "bow" or "swing" => TrackKind.Bend,
        "aim" => TrackKind.Aim,
        "scale" => TrackKind.Scale,
        _ => TrackKind.Value,
    };

    /// <summary>
    /// Bodies are posed by how things look: what stands up bows, tips to its right and turns to its left; what hangs swings forward,
    /// outward and twists outward, so that the same numbers are the same pose on both sides.
    /// </summary>
    public Vector4 Track => Verb switch
    {
        "bow" => new Vector4(Value.X, -Value.Z, -Value.Y, 0),
        "swing" when IsRight => new Vector4(-Value.X, Value.Z, Value.Y, 0),
        "swing" => new Vector4(-Value.X, -Value.Z, -Value.Y, 0),
        _ => Value,
    };

    bool IsRight => Part.EndsWith("_R", StringComparison.Ordinal);

    bool IsLeft => Part.EndsWith("_L", StringComparison.Ordinal);

    /// <summary>The same pose as a mirror shows it.</summary>
    public PartPose Mirrored() => this with
    {
        Part = IsLeft ? Part[..^1] + "R" : IsRight ? Part[..^1] + "L" : Part,
        Value = Verb switch
        {
            "move" => Value with { X = -Value.X },
            "turn" or "bow" or "aim" => Value with { Y = -Value.Y, Z = -Value.Z },
            "swing" when !IsLeft && !IsRight => Value with { Y = -Value.Y, Z = -Value.Z },
            _ => Value,
        },
    };

    /// <summary>Lays poses over others: of two for the same thing the later one holds.</summary>
    public static void Put(List<PartPose> pose, IEnumerable<PartPose> parts)
    {
        foreach (var part in parts)
        {
            pose.RemoveAll(known => known.Part == part.Part && known.Kind == part.Kind && (part.Kind != TrackKind.Value || known.Verb == part.Verb));
            pose.Add(part);
        }
    }
}
