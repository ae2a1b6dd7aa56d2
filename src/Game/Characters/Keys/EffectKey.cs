namespace Kelto;

/// <summary>Event in an animation that shows a visual effect at a body part and plays a sound.</summary>
public class EffectKey : AnimatorStateKey
{
    [Authored] public SceneObject? effect;
    [Authored] public AudioClip? sound;
    [Authored] public BodyParts bodyParts;
    [Authored] public EffectFollowType followType;

    /// <summary>Time after which the effect is removed, in seconds. The default is longer than the duration of all effects that end by themselves.</summary>
    [Authored] public float lifeTime = 5;

    public void Show(CharacterModel model)
    {
        var copy = ObjectPooling.CreateParticle(effect);
        model.SetEffectTransform(bodyParts, copy?.Transform, followType != EffectFollowType.NoFollow);
        Tools.SetParticleLiftTime(copy, lifeTime);
        AudioController.Instance?.PlaySE(sound);
    }
}
