using System.Collections;

namespace RTE.CharacterEditor;

/// <summary>The keys of a movement that belong together. They are those of the game, so what is changed is played at once.</summary>
/// <param name="makes">A key as it begins.</param>
/// <param name="takes">Where two lanes share a list, which keys are this one's.</param>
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

    public void Remove(AnimatorStateKey key) => keys.Remove(key);

    /// <summary>Takes copies of the keys of another lane in the place of its own.</summary>
    public void TakeOver(KeyLane other)
    {
        foreach (var key in Keys.ToArray()) keys.Remove(key);
        foreach (var key in other.Keys)
        {
            var copy = Copier.CopyRecord(key);
            if (key is HitKeyFrame { bullet: { } bullet }) ((HitKeyFrame)copy).bullet = Copier.CopyRecord(bullet);
            keys.Add(copy);
        }
    }
}
