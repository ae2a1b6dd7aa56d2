namespace Kelto;

/// <summary>
/// Times at which a strike animation shows hits and effects. If <c>hitKeys</c> is empty, the events "hit" and "throw" in the animation are used as hits.
/// </summary>
public sealed class BehaviourSkill
{
    [Authored] public List<EffectKey> effectKeys = [];
    [Authored] public List<EffectKey> attackKeys = [];
    [Authored] public List<HitKeyFrame> hitKeys = [];

    /// <summary>Projectiles that the unit throws in this animation, in the order of the hits with <see cref="HitKeyFrame.isThrow"/>.</summary>
    [Authored] public List<Bullet> bullets = [];

    /// <summary>Creates the hits from the events "hit" and "throw" of an animation.</summary>
    /// <param name="timeOf">
    /// Returns the time of an event in seconds, by the name and the number of the event, counted from 1; null if there is no such event.
    /// </param>
    public static List<HitKeyFrame> ReadHits(Func<string, int, float?> timeOf)
    {
        var hits = new List<HitKeyFrame>();
        foreach (var mark in (string[])["hit", "throw"])
            for (var i = 1; timeOf(mark, i) is { } time; i++)
                hits.Add(new HitKeyFrame { time = time, isThrow = mark == "throw", bodyParts = BodyParts.Hip });
        return hits;
    }

    /// <summary>Returns the time from the start of the strike to its last hit, in seconds; 0 if there are no hits.</summary>
    public float GetDamageTextDelayTime() => hitKeys.Count == 0 ? 0 : hitKeys.Max(static key => key.time + (key.bullet?.duration ?? 0));
}
