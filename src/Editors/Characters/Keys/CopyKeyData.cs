namespace RTE.CharacterEditor;

/// <summary>
/// Clipboard for the values of one keyframe. If they are pasted into a keyframe of another kind, it gets only the values that both kinds have.
/// </summary>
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
                // Do not paste whether a hit has a projectile, because all hits in one group of keyframes are the same in this respect.
                if (member.Name != nameof(HitKeyFrame.isThrow) && values.TryGetValue(NameOf(part, member), out var value) && (value is null || member.Type.IsInstanceOfType(value)))
                    member.Write(part, value);
    }

    /// <summary>Returns the objects that contain the values: the keyframe and, if it has one, its projectile.</summary>
    static IEnumerable<object> PartsOf(AnimatorStateKey key) => key is HitKeyFrame { bullet: { } bullet } ? [key, bullet] : [key];

    static string NameOf(object part, AuthoredMember member) => part is Bullet ? "bullet." + member.Name : member.Name;
}
