namespace Kelto;

/// <summary>What is seen and heard of a skill while a movement plays. Without hits of its own, every "hit" and "throw" that the movement marks is one.</summary>
public sealed class BehaviourSkill
{
    [Authored] public List<EffectKey> effectKeys = [];
    [Authored] public List<EffectKey> attackKeys = [];
    [Authored] public List<HitKeyFrame> hitKeys = [];

    /// <summary>One for each hit that is thrown, in the same order.</summary>
    [Authored] public List<Bullet> bullets = [];

    /// <summary>When the last hit has been felt.</summary>
    public float GetDamageTextDelayTime() => hitKeys.Count == 0 ? 0 : hitKeys.Max(static key => key.time + (key.bullet?.duration ?? 0));
}
