namespace Kelto;

/// <summary>An effect at a part of the body, with its sound.</summary>
public class EffectKey : AnimatorStateKey
{
    [Authored] public SceneObject? effect;
    [Authored] public AudioClip? sound;
    [Authored] public BodyParts bodyParts;
    [Authored] public EffectFollowType followType;

    /// <summary>In seconds. Unless it is said, it is longer than any effect that ends by itself.</summary>
    [Authored] public float lifeTime = 5;

    public void Show(CharacterModel model)
    {
        var shown = ObjectPooling.CreateParticle(effect);
        model.SetEffectTransform(bodyParts, shown?.Transform, followType != EffectFollowType.NoFollow);
        Tools.SetParticleLiftTime(shown, lifeTime);
        AudioController.Instance?.PlaySE(sound);
    }
}
