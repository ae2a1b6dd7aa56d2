namespace RTE.CharacterEditor;

/// <summary>The values of the key that was copied last. A key of another kind takes those that it has, too.</summary>
public sealed class CopyKeyData
{
    readonly Dictionary<string, object?> values = [];

    public bool IsEmpty => values.Count == 0;

    public void Copy(AnimatorStateKey key)
    {
        foreach (var part in PartsOf(key))
            foreach (var member in AuthoredMember.Of(part.GetType())) values[NameOf(part, member)] = member.Read(part);
    }

    public void Paste(AnimatorStateKey key)
    {
        foreach (var part in PartsOf(key))
            foreach (var member in AuthoredMember.Of(part.GetType()))
                // Whether a hit is thrown is said by its lane.
                if (member.Name != nameof(HitKeyFrame.isThrow) && values.TryGetValue(NameOf(part, member), out var value) && (value is null || member.Type.IsInstanceOfType(value)))
                    member.Write(part, value);
    }

    /// <summary>What flies is a record of its own.</summary>
    static IEnumerable<object> PartsOf(AnimatorStateKey key) => key is HitKeyFrame { bullet: { } bullet } ? [key, bullet] : [key];

    static string NameOf(object part, AuthoredMember member) => part is Bullet ? "bullet." + member.Name : member.Name;
}
