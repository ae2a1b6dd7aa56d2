namespace RTE.CharacterEditor;

/// <summary>Reads and replaces the effect or sound file of a keyframe.</summary>
static class KeyFile
{
    /// <summary>Returns the file name without extension; null if the keyframe has no file.</summary>
    public static string? NameOf(AnimatorStateKey key) => Path.GetFileNameWithoutExtension(Assets.GetKey(Find(key)));

    /// <summary>Returns the duration of the effect or sound, in seconds; 0 if the keyframe has no file.</summary>
    public static float LengthOf(AnimatorStateKey key) => Find(key) switch
    {
        AudioClip sound => sound.Length,
        SceneObject effect => effect.GetAllBelow<ParticleSystem>(withInactive: true).Select(system => (system.Loops ? StayOf(key) : system.Duration) + system.Lifetime.Max).DefaultIfEmpty(0).Max(),
        _ => 0,
    };

    /// <summary>Asks the author to select another file. Returns false if the keyframe has not changed.</summary>
    public static async Task<bool> Choose(AnimatorStateKey key)
    {
        var path = key is SoundKey
            ? await RunTimeEditor.OpenFilePanel("選擇音效", "aa/Audio/SE", FileExtension.mp3)
            : await RunTimeEditor.OpenFilePanel("選擇特效", "aa/Effect", FileExtension.Prefab);
        switch (key)
        {
            case SoundKey sound when await RunTimeEditor.LoadAsset<AudioClip>(path) is { } clip: sound.sound = clip; return true;
            case HitKeyFrame { bullet: { } bullet } when await RunTimeEditor.LoadAsset<SceneObject>(path) is { } thrown: bullet.effect = thrown; return true;
            case EffectKey effect when await RunTimeEditor.LoadAsset<SceneObject>(path) is { } shown: effect.effect = shown; return true;
            default: return false;
        }
    }

    /// <summary>Returns how long a looping effect plays, in seconds. For a projectile, this is the flight time.</summary>
    static float StayOf(AnimatorStateKey key) => key is HitKeyFrame { bullet: { } bullet } ? bullet.duration : ((EffectKey)key).lifeTime;

    static object? Find(AnimatorStateKey key) => key switch
    {
        SoundKey sound => sound.sound,
        HitKeyFrame { bullet: { } bullet } => bullet.effect,
        EffectKey effect => effect.effect,
        _ => null,
    };
}
