namespace Kelto;

/// <summary>What is seen and heard of a skill while a movement plays. Without hits of its own, every "hit" and "throw" that the movement marks is one.</summary>
public sealed class BehaviourSkill
{
    [Authored] public List<EffectKey> effectKeys = [];
    [Authored] public List<EffectKey> attackKeys = [];
    [Authored] public List<HitKeyFrame> hitKeys = [];

    /// <summary>One for each hit that is thrown, in the same order.</summary>
    [Authored] public List<Bullet> bullets = [];

    /// <param name="timeOf">When a mark of the movement comes, of several of its name the one with that number.</param>
    public static List<HitKeyFrame> ReadMarks(Func<string, int, float?> timeOf)
    {
        var hits = new List<HitKeyFrame>();
        foreach (var mark in (string[])["hit", "throw"])
            for (var i = 1; timeOf(mark, i) is { } time; i++)
                hits.Add(new HitKeyFrame { time = time, isThrow = mark == "throw", bodyParts = BodyParts.Hip });
        return hits;
    }

    /// <summary>When the last hit has been felt.</summary>
    public float GetDamageTextDelayTime() => hitKeys.Count == 0 ? 0 : hitKeys.Max(static key => key.time + (key.bullet?.duration ?? 0));
}
