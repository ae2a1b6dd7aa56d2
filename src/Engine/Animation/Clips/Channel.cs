using System.Runtime.CompilerServices;

namespace Engine;

enum ChannelKind { Position, Rotation, Scale, Value, Grip }

/// <summary>A property that clips animate. Positions, rotations and scales in clips are relative to the authored ones; other values are absolute.</summary>
sealed class Channel
{
    static readonly Vector4 ReleasedGrip = new(0, 1, 0, 0);

    // Values that the properties of an object had before its first clip. Without this table, a second animator on the object would take the current pose for
    // the authored one.
    static readonly ConditionalWeakTable<object, Dictionary<string, Vector4>> authoredOf = [];

    public Channel(ChannelKind kind, Transform part, MemberAccess? member)
    {
        (Kind, Part, Member) = (kind, part, member);
        var authoredValues = authoredOf.GetOrCreateValue(member?.Target ?? (object)part);
        var name = member?.Name ?? kind.ToString();
        if (!authoredValues.TryGetValue(name, out var authored)) authoredValues[name] = authored = Read();
        Authored = authored;
    }

    public ChannelKind Kind { get; }

    public Transform Part { get; }

    public MemberAccess? Member { get; }

    /// <summary>Value of the property while no clip animates it. Positions, rotations and scales are relative to the authored ones.</summary>
    public Vector4 DefaultValue => Kind switch
    {
        ChannelKind.Position => Vector4.Zero,
        ChannelKind.Rotation => Vector4.UnitW,
        ChannelKind.Scale => Vector4.One,
        ChannelKind.Grip => ReleasedGrip,
        _ => Authored,
    };

    public Vector4 Authored { get; }

    /// <summary>
    /// Passes the authored values of an object on to its copy. An object may be copied in the middle of an animation, when its current values are different.
    /// </summary>
    public static void KeepAuthored(object original, object copy)
    {
        if (authoredOf.TryGetValue(original, out var authoredValues)) authoredOf.Add(copy, new(authoredValues));
    }

    public void Apply(Vector4 value)
    {
        if (Kind == ChannelKind.Position) Part.Offset = (Authored + value).AsVector3();
        else if (Kind == ChannelKind.Rotation) Part.LocalRotation = Authored.AsQuaternion() * value.AsQuaternion();
        else if (Kind == ChannelKind.Scale) Part.LocalScale = (Authored * value).AsVector3();
        else if (Kind == ChannelKind.Value) Member!.Write(value);
    }

    Vector4 Read() => Kind switch
    {
        ChannelKind.Position => Part.Offset.AsVector4(),
        ChannelKind.Rotation => Part.LocalRotation.AsVector4(),
        ChannelKind.Scale => Part.LocalScale.AsVector4(),
        ChannelKind.Grip => ReleasedGrip,
        _ => Member!.Read(),
    };
}
