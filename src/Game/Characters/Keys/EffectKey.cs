namespace Kelto;

/// <summary>Animation event that shows an effect at an attachment point and plays its sound.</summary>
public class EffectKey : AnimatorStateKey
{
    [Authored] public SceneObject? effect;
    [Authored] public AudioClip? sound;
    [Authored] public BodyParts bodyParts;
    [Authored] public EffectFollowType followType;

    /// <summary>Time until the effect is removed, in seconds. The default is longer than any effect that ends by itself.</summary>
    [Authored] public float lifeTime = 5;

    public void Show(CharacterModel model)
    {
        var copy = ObjectPooling.CreateParticle(effect);
        model.SetEffectTransform(bodyParts, copy?.Transform, followType != EffectFollowType.NoFollow);
        Tools.SetParticleLiftTime(copy, lifeTime);
        AudioController.Instance?.PlaySE(sound);
    }
}
