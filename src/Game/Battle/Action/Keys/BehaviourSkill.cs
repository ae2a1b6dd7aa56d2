namespace Kelto;

/// <summary>Effects and hits of one attack animation. Without hit keys, each "hit" and "throw" event of the animation is a hit.</summary>
public sealed class BehaviourSkill
{
    [Authored] public List<EffectKey> effectKeys = [];
    [Authored] public List<EffectKey> attackKeys = [];
    [Authored] public List<HitKeyFrame> hitKeys = [];

    /// <summary>The projectiles of the hits that are thrown, in the same order.</summary>
    [Authored] public List<Bullet> bullets = [];

    /// <summary>Creates the hit keys from the "hit" and "throw" events of an animation.</summary>
    /// <param name="timeOf">Returns the time of an event by its name and number, or null if there is none.</param>
    public static List<HitKeyFrame> ReadMarks(Func<string, int, float?> timeOf)
    {
        var hits = new List<HitKeyFrame>();
        foreach (var mark in (string[])["hit", "throw"])
            for (var i = 1; timeOf(mark, i) is { } time; i++)
                hits.Add(new HitKeyFrame { time = time, isThrow = mark == "throw", bodyParts = BodyParts.Hip });
        return hits;
    }

    /// <summary>Returns the seconds from the start of the strike to the last hit.</summary>
    public float GetDamageTextDelayTime() => hitKeys.Count == 0 ? 0 : hitKeys.Max(static key => key.time + (key.bullet?.duration ?? 0));
}
