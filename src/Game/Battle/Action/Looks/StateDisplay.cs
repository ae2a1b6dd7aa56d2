namespace Kelto.BattleScene;

/// <summary>Lets what works on somebody be seen and heard: when it begins or acts, as long as it lasts, and when it ends.</summary>
public sealed class StateDisplay(Character unit)
{
    const float LongestEffect = 5;

    /// <summary>A sign is seen for about a second, so there are never more than three at once. What would come too late is left out.</summary>
    const float SignSeconds = 1, Pause = 0.4f, LongestWait = 2 * Pause;

    /// <summary>How many signs of greater or lesser strength stay on her. What else has befallen her is always seen.</summary>
    const int MostLasting = 2;

    /// <summary>How many effects of a command she has, as far as that has been shown; they share one sign.</summary>
    readonly Dictionary<UtilityCommand, int> counts = [];

    readonly Dictionary<UtilityCommand, (string Key, SceneObject Sign)> lasting = [];

    /// <summary>When each sign has last begun, or will.</summary>
    readonly Dictionary<string, float> begun = [];

    /// <summary>From when on the next one may be seen to begin.</summary>
    float free;

    /// <summary>What is drawn of the signs that stay on her.</summary>
    public List<Renderer> Signs => [.. lasting.Values.SelectMany(static shown => shown.Sign.GetAllBelow<Renderer>())];

    /// <summary>It acts, once or again.</summary>
    public async Task Act(Utility effect)
    {
        var (name, look) = await Find(effect);
        if (look is not { once: true }) await Start(effect, name, look);
    }

    public async Task Begin(Utility effect)
    {
        if (effect.IsHerNature) return;
        var count = counts[effect.Command] = counts.GetValueOrDefault(effect.Command) + 1;
        var (name, look) = await Find(effect);
        await Start(effect, name, look);
        if (count > 1) return;
        var key = KeyOf(effect.Preset.effect, name, "");
        var shown = await Create(key);
        if (shown is null) return;
        // It may be over by now.
        if (counts.GetValueOrDefault(effect.Command) == 0 || lasting.ContainsKey(effect.Command) || look is { once: true } && IsCrowded(key))
            shown.ActiveSelf = false;
        else
        {
            lasting[effect.Command] = (key, shown);
            unit.model!.SetEffectTransform(Parser.ToEnum(effect.Preset.effectPoint, look?.at ?? BodyParts.Hip), shown.Transform, isParent: true);
        }
    }

    public async Task End(Utility effect)
    {
        if (effect.IsHerNature) return;
        if (counts.GetValueOrDefault(effect.Command) is var count && count > 1)
        {
            counts[effect.Command] = count - 1;
            return;
        }
        counts.Remove(effect.Command);
        if (lasting.Remove(effect.Command, out var shown)) shown.Sign.OrNull()?.ActiveSelf = false;
        await ShowOnce(KeyOf(effect.Preset.endEffect, (await Find(effect)).Name, "End"), effect.Preset.endEffectPoint, isFollowing: false);
        AudioController.Instance?.PlaySE(effect.Preset.endSound != "" ? effect.Preset.endSound : effect.State == UtilityState.Negative ? "cleanse" : "").Forget();
    }

    /// <summary>Takes away all signs without a sound.</summary>
    public void Clear()
    {
        counts.Clear();
        foreach (var (_, shown) in lasting.Values) shown.OrNull()?.ActiveSelf = false;
        lasting.Clear();
    }

    static async Task<(string Name, StateLook? Look)> Find(Utility effect)
    {
        var looks = await AddressableTools.LoadAssetAsync<StateLooks>("StateLooks.asset", ReleaseMode.DontRelease);
        var look = looks?.looks.GetValueOrDefault(effect.Command);
        return (effect.State == UtilityState.Negative && look?.lowered is { Length: > 0 } lowered ? lowered : look?.name ?? "", look);
    }

    bool IsCrowded(string key) => lasting.Count >= MostLasting || lasting.Values.Any(other => other.Key == key);

    /// <summary>What comes over her at once is seen one after the other, and the same sign once.</summary>
    async Task Start(Utility effect, string name, StateLook? look)
    {
        var key = KeyOf(effect.Preset.startEffect, name, "Start");
        if (key != "")
        {
            var beginning = MathF.Max(free, Clock.Time);
            if (beginning - Clock.Time > LongestWait || begun.TryGetValue(key, out var last) && beginning - last < SignSeconds) return;
            (begun[key], free) = (beginning, beginning + Pause);
            await MainThread.Until(() => Clock.Time >= beginning);
            await ShowOnce(key, effect.Preset.startEffectPoint, isFollowing: true);
        }
        AudioController.Instance?.PlaySE(effect.Preset.startSound != "" ? effect.Preset.startSound : look?.sound ?? "").Forget();
    }

    static string KeyOf(string own, string name, string part) => own != "" ? own : name != "" ? $"{name}{part}.prefab" : "";

    async Task ShowOnce(string key, string point, bool isFollowing)
    {
        if (await Create(key) is not { } shown) return;
        unit.model!.SetEffectTransform(Parser.ToEnum(point, BodyParts.Hip), shown.Transform, isFollowing);
        Tools.SetParticleLiftTime(shown, LongestEffect);
    }

    /// <summary>While one sees nothing but a great blow, signs on others would stand before it, or hang in the air.</summary>
    bool IsHidden
        => Impact.IsGreat || Core.GetSystem<BattleCameraSystem>() is { IsClose: true } || unit.model is { IsDrawn: false, CharacterGameObject.IsDestroyed: false };

    async Task<SceneObject?> Create(string key)
    {
        if (key == "") return null;
        await ObjectPooling.RegisterParticle(key, 1);
        await MainThread.Until(() => !IsHidden);
        return unit.Appearance.SceneObject.OrNull() is { ActiveInHierarchy: true } ? ObjectPooling.CreateParticle(key) : null;
    }
}
