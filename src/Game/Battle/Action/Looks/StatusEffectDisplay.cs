namespace Kelto.BattleScene;

/// <summary>Shows a unit's status effects: when they start, while they last, when they act, and when they end.</summary>
public sealed class StatusEffectDisplay(Character unit)
{
    const float LongestEffect = 5;

    /// <summary>Seconds before the same start effect is shown again.</summary>
    const float StartEffectSeconds = 1;

    /// <summary>Seconds between two start effects.</summary>
    const float Pause = 0.4f;

    /// <summary>A start effect that would have to wait longer is left out.</summary>
    const float LongestWaitSeconds = 2 * Pause;

    /// <summary>A status effect with <see cref="StateLook.once"/>, such as a stat change, shows no lasting effect if the unit already has this many.</summary>
    const int MostLastingEffects = 2;

    /// <summary>Number of status effects on the unit per command. They share one lasting effect.</summary>
    readonly Dictionary<UtilityCommand, int> counts = [];

    readonly Dictionary<UtilityCommand, (string Key, SceneObject Sign)> lasting = [];

    /// <summary>Status effects whose lasting effect was left out because the unit already had enough of them. The first one follows when another one ends.</summary>
    readonly OrderedDictionary<UtilityCommand, Utility> leftOut = [];

    /// <summary>The time at which each start effect was last shown, or will be.</summary>
    readonly Dictionary<string, float> begun = [];

    /// <summary>The time from which the next start effect can be shown.</summary>
    float free;

    /// <summary>The renderers of all lasting effects.</summary>
    public List<Renderer> Signs => [.. lasting.Values.SelectMany(static shown => shown.Sign.GetAllBelow<Renderer>())];

    /// <summary>Shows that a status effect acts.</summary>
    public async Task Act(Utility effect)
    {
        var (name, look) = await Find(effect);
        if (look is not { once: true }) await Start(effect, name, look);
    }

    public async Task Begin(Utility effect)
    {
        if (effect.IsInnate) return;
        var count = counts[effect.Command] = counts.GetValueOrDefault(effect.Command) + 1;
        var (name, look) = await Find(effect);
        await Start(effect, name, look);
        if (count == 1) await ShowLasting(effect, name, look);
    }

    public async Task End(Utility effect)
    {
        if (effect.IsInnate) return;
        if (counts.GetValueOrDefault(effect.Command) is var count && count > 1)
        {
            counts[effect.Command] = count - 1;
            return;
        }
        counts.Remove(effect.Command);
        leftOut.Remove(effect.Command);
        if (lasting.Remove(effect.Command, out var shown))
        {
            Release(shown.Sign);
            ShowLeftOut().Forget();
        }
        await ShowOnce(KeyOf(effect.Preset.endEffect, (await Find(effect)).Name, "End"), effect.Preset.endEffectPoint, isFollowing: false);
        AudioController.Instance?.PlaySE(effect.Preset.endSound != "" ? effect.Preset.endSound : effect.State == UtilityState.Negative ? "cleanse" : "").Forget();
    }

    /// <summary>Removes all lasting effects without end effects or sounds.</summary>
    public void Clear()
    {
        counts.Clear();
        leftOut.Clear();
        foreach (var (_, shown) in lasting.Values) Release(shown);
        lasting.Clear();
    }

    /// <summary>Returns a lasting effect to the pool, visible for its next use.</summary>
    static void Release(SceneObject shown)
    {
        if (shown.IsDestroyed) return;
        foreach (var renderer in shown.GetAllBelow<Renderer>()) renderer.Enabled = true;
        shown.ActiveSelf = false;
    }

    /// <summary>Hides the lasting effects together with the model, or they would float in the air.</summary>
    void FollowModel()
    {
        foreach (var sign in Signs) sign.Enabled = unit.model!.IsDrawn;
    }

    static async Task<(string Name, StateLook? Look)> Find(Utility effect)
    {
        var looks = await AddressableTools.LoadAssetAsync<StateLooks>("StateLooks.asset", ReleaseMode.DontRelease);
        var look = looks?.looks.GetValueOrDefault(effect.Command);
        return (effect.State == UtilityState.Negative && look?.lowered is { Length: > 0 } lowered ? lowered : look?.name ?? "", look);
    }

    /// <summary>Shows the lasting effect of a status effect that is still on the unit.</summary>
    async Task ShowLasting(Utility effect, string name, StateLook? look)
    {
        var key = KeyOf(effect.Preset.effect, name, "");
        var shown = await Create(key);
        if (shown is null) return;
        // The status effect may have ended while the start effect was shown.
        var isOver = counts.GetValueOrDefault(effect.Command) == 0 || lasting.ContainsKey(effect.Command);
        if (isOver || look is { once: true } && IsCrowded(key))
        {
            shown.ActiveSelf = false;
            if (!isOver) leftOut[effect.Command] = effect;
            return;
        }
        lasting[effect.Command] = (key, shown);
        unit.model!.SetEffectTransform(Parser.ToEnum(effect.Preset.effectPoint, look?.at ?? BodyParts.Hip), shown.Transform, isParent: true);
        unit.model.DrawnChanged -= FollowModel;
        unit.model.DrawnChanged += FollowModel;
    }

    /// <summary>Tries all lasting effects again that were left out.</summary>
    async Task ShowLeftOut()
    {
        foreach (var effect in leftOut.Values.ToArray())
        {
            var (name, look) = await Find(effect);
            if (leftOut.Remove(effect.Command)) await ShowLasting(effect, name, look);
        }
    }

    bool IsCrowded(string key) => lasting.Count >= MostLastingEffects || lasting.Values.Any(other => other.Key == key);

    /// <summary>Shows the start of a status effect. If several start at once, they are shown one after the other, and equal ones only once.</summary>
    async Task Start(Utility effect, string name, StateLook? look)
    {
        var key = KeyOf(effect.Preset.startEffect, name, "Start");
        if (key != "")
        {
            var beginning = MathF.Max(free, Clock.Time);
            if (beginning - Clock.Time > LongestWaitSeconds || begun.TryGetValue(key, out var last) && beginning - last < StartEffectSeconds) return;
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

    /// <summary>True while effects have to wait: they would cover a close-up, or float in the air where a unit is hidden.</summary>
    bool IsHidden
        => Impact.IsStrongHitShown || Core.GetSystem<BattleCameraSystem>() is { IsClose: true } || unit.model is { IsDrawn: false, CharacterGameObject.IsDestroyed: false };

    async Task<SceneObject?> Create(string key)
    {
        if (key == "") return null;
        await ObjectPooling.RegisterParticle(key, 1);
        await MainThread.Until(() => !IsHidden);
        return unit.Appearance.SceneObject.OrNull() is { ActiveInHierarchy: true } ? ObjectPooling.CreateParticle(key) : null;
    }
}
