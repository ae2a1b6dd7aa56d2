using System.Collections;

namespace RTE.CharacterEditor;

/// <summary>Group of keyframes in an animation, such as all sounds. The preview plays the same keyframe objects, so it shows each change immediately.</summary>
/// <param name="makes">Creates a keyframe with its initial values.</param>
/// <param name="takes">Returns true for the keyframes of this group, if two groups share a list. Null if the whole list belongs to this group.</param>
public sealed class KeyLane(KeyKind kind, BattleFXSubType part, IList keys, Func<AnimatorStateKey> makes, Func<AnimatorStateKey, bool>? takes = null)
{
    public KeyKind Kind => kind;

    public BattleFXSubType Part => part;

    public string Name => (kind == KeyKind.Effect ? part.GetDescription() : kind.GetDescription())!;

    public IEnumerable<AnimatorStateKey> Keys => keys.Cast<AnimatorStateKey>().Where(takes ?? (static _ => true)).OrderBy(static key => key.time);

    public AnimatorStateKey Add(float time)
    {
        var key = makes();
        key.time = time;
        keys.Add(key);
        return key;
    }

    public void Remove(AnimatorStateKey key)
    {
        keys.Remove(key);
        // The author has removed the last hit of an attack. Explain why hits appear again: <see cref="MotionKeys"/> restores those that are marked in the clip.
        if (key is HitKeyFrame && keys.Count == 0) Scenes.Find<Tool>()?.foot?.Say("一次攻擊至少要打中一次，所以恢復成動作本來的受擊。");
    }

    /// <summary>Replaces the keyframes of this group with copies of those from another group.</summary>
    public void TakeOver(KeyLane other)
    {
        foreach (var key in Keys.ToArray()) keys.Remove(key);
        foreach (var key in other.Keys) keys.Add(Copy(key));
    }

    /// <summary>
    /// Applies the changes between two other versions of this group. All keyframes that these changes do not concern stay. Returns true if a keyframe was replaced
    /// that this group and the changed version have both changed.
    /// </summary>
    public bool Merge(KeyLane before, KeyLane changed)
    {
        var isReplaced = false;
        foreach (var old in before.Keys.Where(old => !changed.Has(old)))
        {
            var same = Find(old);
            // This group no longer has the old keyframe. If it has a new one at the same time, that is the other change of the old one.
            var other = same ?? Keys.FirstOrDefault(key => key.time == old.time && !before.Has(key) && !changed.Has(key));
            if (other is null) continue;
            isReplaced |= same is null;
            keys.Remove(other);
        }
        foreach (var added in changed.Keys.Where(key => !before.Has(key) && !Has(key)).ToArray()) keys.Add(Copy(added));
        return isReplaced;
    }

    AnimatorStateKey? Find(AnimatorStateKey wanted)
    {
        var text = Say(wanted);
        return Keys.FirstOrDefault(key => Say(key) == text);
    }

    bool Has(AnimatorStateKey wanted) => Find(wanted) is not null;

    static string Say(AnimatorStateKey key)
        => $"{TemplateText.WriteRecord(key)}{(key is HitKeyFrame { bullet: { } bullet } ? TemplateText.WriteRecord(bullet) : null)}";

    static AnimatorStateKey Copy(AnimatorStateKey key)
    {
        var copy = Copier.CopyRecord(key);
        if (key is HitKeyFrame { bullet: { } bullet }) ((HitKeyFrame)copy).bullet = Copier.CopyRecord(bullet);
        return copy;
    }
}
