namespace RTE.CharacterEditor;

/// <summary>The effect or the sound that a key plays.</summary>
static class KeyFile
{
    /// <summary>Null where nothing is chosen yet, or nothing can be.</summary>
    public static string? NameOf(AnimatorStateKey key) => Path.GetFileNameWithoutExtension(Assets.GetKey(Find(key)));

    /// <summary>How long it is seen or heard, in seconds.</summary>
    public static float LengthOf(AnimatorStateKey key) => Find(key) switch
    {
        AudioClip sound => sound.Length,
        SceneObject effect => effect.GetAllBelow<ParticleSystem>(withInactive: true).Select(system => (system.Loops ? StayOf(key) : system.Duration) + system.Lifetime.Max).DefaultIfEmpty(0).Max(),
        _ => 0,
    };

    /// <summary>Lets the user choose another one. False where she thought better of it.</summary>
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

    /// <summary>How long an effect goes on that does not end by itself.</summary>
    static float StayOf(AnimatorStateKey key) => key is HitKeyFrame { bullet: { } bullet } ? bullet.duration : ((EffectKey)key).lifeTime;

    static object? Find(AnimatorStateKey key) => key switch
    {
        SoundKey sound => sound.sound,
        HitKeyFrame { bullet: { } bullet } => bullet.effect,
        EffectKey effect => effect.effect,
        _ => null,
    };
}
