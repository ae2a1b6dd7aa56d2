namespace Engine;

/// <summary>What one object does in a pose. In a clip file, "Head bow 4 0 12" is such an entry: an object, a verb and up to four numbers.</summary>
/// <param name="Part">Name of the object.</param>
/// <param name="Verb">A verb such as "bow", or an animated member such as "Image.Color".</param>
/// <param name="Other">For the verb "grip", the object that the hand grips; otherwise empty.</param>
/// <param name="Adds">True to add the values to those of the pose before, instead of replacing them.</param>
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

    /// <summary>
    /// Name of another joint. This value fits only the current angle of that joint, so it is reset to 0 if a later pose changes the joint. Null if the value
    /// fits every angle.
    /// </summary>
    public string? With { get; init; }

    public PartPose(string part, string verb, string other, List<float> numbers, bool isAdditive) : this(part, verb, other, default(Vector4), isAdditive)
    {
        // A single number is used for all axes, as in "scale 2", or for all parts of a color.
        var isEven = numbers.Count == 1 && Kind is TrackKind.Scale or TrackKind.Value;
        Value = isEven ? new Vector4(numbers[0]) : new Vector4(numbers[0], numbers.ElementAtOrDefault(1), numbers.ElementAtOrDefault(2), numbers.ElementAtOrDefault(3));
    }

    public static string Verbs => string.Join(", ", verbs.Keys);

    public TrackKind Kind => verbs.GetValueOrDefault(Verb, TrackKind.Value);

    /// <summary>
    /// The member that this entry animates, such as "Image.Color", or the object that a hand grips. An entry replaces an earlier one only if the animated
    /// object, the kind and this reference are the same.
    /// </summary>
    public string Reference => Kind == TrackKind.Value ? Verb : Other;

    /// <summary>
    /// The numbers for the animation track, converted from those in the clip file. In clip files, positive numbers have the same visible effect on both sides
    /// of the body. The torso and head bow forward, tilt to the character's right and turn to the left. Limbs swing forward and outward, and twist outward.
    /// Feet and hands move outward.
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

    public static bool IsVerb(string verb) => verbs.ContainsKey(verb) || verb.IndexOf('.') > 0;

    /// <summary>Returns the mirrored pose: the left side does what the right side did.</summary>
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

    /// <summary>Adds entries to a pose. They replace earlier entries for the same property.</summary>
    public static void Merge(List<PartPose> pose, IEnumerable<PartPose> parts)
    {
        foreach (var part in parts)
        {
            for (var i = 0; i < pose.Count && !part.Adds; i++)
                if (pose[i].With == part.Part) pose[i] = pose[i] with { Value = default, With = null };
            var index = pose.FindIndex(entry => entry.Part == part.Part && entry.Kind == part.Kind && entry.Reference == part.Reference);
            if (index < 0) pose.Add(part);
            else pose[index] = part.Adds ? pose[index] with { Value = pose[index].Value + part.Value, Ease = part.Ease } : part;
        }
    }

    static string OtherSide(string part) => part switch
    {
        [.. var name, '_', 'L'] => $"{name}_R",
        [.. var name, '_', 'R'] => $"{name}_L",
        _ => part,
    };
}
