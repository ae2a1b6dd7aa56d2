namespace Engine;

/// <summary>What one part does in a pose, in the words and numbers of the one who wrote it.</summary>
/// <param name="Adds">It comes on top of what the part does already.</param>
sealed record PartPose(string Part, string Verb, string Other, Vector4 Value, bool Adds = false, Ease? Ease = null)
{
    static readonly Dictionary<string, TrackKind> verbs = new()
    {
        ["move"] = TrackKind.Move,
        ["turn"] = TrackKind.Turn,
        ["bow"] = TrackKind.Bend,
        ["swing"] = TrackKind.Bend,
        ["step"] = TrackKind.Step,
        ["reach"] = TrackKind.Reach,
        ["aim"] = TrackKind.Aim,
        ["grip"] = TrackKind.Grip,
        ["scale"] = TrackKind.Scale,
    };

    /// <summary>The part that this one goes by: where a later pose moves that elsewhere, it is at rest again.</summary>
    public string? With { get; init; }

    public PartPose(string part, string verb, string other, List<float> numbers, bool adds) : this(part, verb, other, default(Vector4), adds)
    {
        // One number is enough for an even scale, and for a value.
        var isEven = numbers.Count == 1 && Kind is TrackKind.Scale or TrackKind.Value;
        Value = isEven ? new Vector4(numbers[0]) : new Vector4(numbers[0], numbers.ElementAtOrDefault(1), numbers.ElementAtOrDefault(2), numbers.ElementAtOrDefault(3));
    }

    public static string Verbs => string.Join(", ", verbs.Keys);

    public TrackKind Kind => verbs.GetValueOrDefault(Verb, TrackKind.Value);

    /// <summary>What the verb is about besides the part.</summary>
    public string About => Kind == TrackKind.Value ? Verb : Other;

    /// <summary>
    /// Bodies are posed by how things look: what stands up bows, tips to its right and turns to its left; what hangs swings forward,
    /// outward and twists outward, feet step and hands reach outward, so that the same numbers are the same pose on both sides.
    /// </summary>
    public Vector4 Track => Verb switch
    {
        "bow" => new Vector4(Value.X, -Value.Z, -Value.Y, 0),
        "swing" when IsRight => new Vector4(-Value.X, Value.Z, Value.Y, 0),
        "swing" => new Vector4(-Value.X, -Value.Z, -Value.Y, 0),
        "step" or "reach" when IsLeft => Value with { X = -Value.X },
        _ => Value,
    };

    bool IsRight => Part.EndsWith("_R", StringComparison.Ordinal);

    bool IsLeft => Part.EndsWith("_L", StringComparison.Ordinal);

    public static bool Knows(string verb) => verbs.ContainsKey(verb) || verb.IndexOf('.') > 0;

    /// <summary>The same pose as a mirror shows it.</summary>
    public PartPose Mirrored() => this with
    {
        Part = OtherSide(Part),
        Other = OtherSide(Other),
        With = With is null ? null : OtherSide(With),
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
            for (var i = 0; i < pose.Count && !part.Adds; i++)
                if (pose[i].With == part.Part) pose[i] = pose[i] with { Value = default, With = null };
            var known = pose.FindIndex(known => known.Part == part.Part && known.Kind == part.Kind && known.About == part.About);
            if (known < 0) pose.Add(part);
            else pose[known] = part.Adds ? pose[known] with { Value = pose[known].Value + part.Value, Ease = part.Ease } : part;
        }
    }

    static string OtherSide(string part) => part switch
    {
        [.. var name, '_', 'L'] => $"{name}_R",
        [.. var name, '_', 'R'] => $"{name}_L",
        _ => part,
    };
}
