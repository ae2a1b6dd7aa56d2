namespace Kelto.BattleScene;

/// <summary>
/// Shows visual effects for the status effects of a unit. Each status effect can have three: one when it starts, one while it lasts, and one when it ends. The
/// first one is shown again each time the status effect acts.
/// </summary>
public sealed class StatusEffectDisplay(Character unit)
{
    const float MaxEffectSeconds = 5;

    /// <summary>A status effect shows a visual effect when it starts. The same visual effect is not shown again within this time, in seconds.</summary>
    const float StartEffectSeconds = 1;

    /// <summary>
    /// Several status effects can start together. Their visual effects then appear one after the other. This is the time between them, in seconds.
    /// </summary>
    const float StartEffectDelay = 0.4f;

    /// <summary>
    /// Maximum time for which a visual effect waits until others have been shown, in seconds. If it would have to wait longer, it is not shown at all.
    /// </summary>
    const float MaxWaitSeconds = 2 * StartEffectDelay;

    /// <summary>
    /// Maximum number of visual effects that stay on a unit for its status effects. The limit only applies to status effects with <see cref="StateLook.once"/>,
    /// such as changes of attributes.
    /// </summary>
    const int MaxLastingEffects = 2;

    /// <summary>
    /// Number of status effects on the unit, for each kind. Status effects of the same kind share one visual effect, which stays until the last of them has
    /// ended.
    /// </summary>
    readonly Dictionary<UtilityCommand, int> effectCounts = [];

    readonly Dictionary<UtilityCommand, (string Key, SceneObject Sign)> lastingEffects = [];

    /// <summary>
    /// Status effects without a visual effect on the unit, because too many others are already shown there. When one of those ends, these are tried again.
    /// </summary>
    readonly OrderedDictionary<UtilityCommand, Utility> waitingEffects = [];

    /// <summary>
    /// Stores when each visual effect for the start of a status effect was last shown or will be shown, as game time in seconds. The key is the name of the
    /// effect's template.
    /// </summary>
    readonly Dictionary<string, float> startTimes = [];

    /// <summary>Earliest game time at which the next status effect can show its start, in seconds.</summary>
    float nextStartTime;

    /// <summary>The renderers of all visual effects that stay on the unit while its status effects last.</summary>
    public List<Renderer> Renderers => [.. lastingEffects.Values.SelectMany(static shown => shown.Sign.GetAllBelow<Renderer>())];

    /// <summary>Shows that a status effect acts, for example that poison does damage. Uses the same visual effect as for its start.</summary>
    public async Task ShowActing(Utility effect)
    {
        var (name, look) = await Find(effect);
        if (look is not { once: true }) await Start(effect, name, look);
    }

    public async Task ShowStart(Utility effect)
    {
        if (effect.IsPermanent) return;
        var count = effectCounts[effect.Command] = effectCounts.GetValueOrDefault(effect.Command) + 1;
        var (name, look) = await Find(effect);
        await Start(effect, name, look);
        if (count == 1) await ShowLasting(effect, name, look);
    }

    public async Task End(Utility effect)
    {
        if (effect.IsPermanent) return;
        if (effectCounts.GetValueOrDefault(effect.Command) is var count && count > 1)
        {
            effectCounts[effect.Command] = count - 1;
            return;
        }
        effectCounts.Remove(effect.Command);
        waitingEffects.Remove(effect.Command);
        if (lastingEffects.Remove(effect.Command, out var shown))
        {
            Release(shown.Sign);
            ShowLeftOut().Forget();
        }
        await ShowOnce(GetTemplateName(effect.Preset.endEffect, (await Find(effect)).Name, "End"), effect.Preset.endEffectPoint, isFollowing: false);
        AudioController.Instance?.PlaySE(effect.Preset.endSound != "" ? effect.Preset.endSound : effect.State == UtilityState.Negative ? "cleanse" : "").Forget();
    }

    /// <summary>Removes all visual effects that stay on the unit. Does not show the end of the status effects.</summary>
    public void Clear()
    {
        effectCounts.Clear();
        waitingEffects.Clear();
        foreach (var (_, shown) in lastingEffects.Values) Release(shown);
        lastingEffects.Clear();
    }

    /// <summary>Removes a visual effect from the unit, so that another unit can use the same object later.</summary>
    static void Release(SceneObject shown)
    {
        if (shown.IsDestroyed) return;
        foreach (var renderer in shown.GetAllBelow<Renderer>()) renderer.Enabled = true;
        shown.ActiveSelf = false;
    }

    /// <summary>Hides the visual effects of the status effects while the unit's model is hidden. Otherwise, they would be visible without the unit.</summary>
    void FollowModel()
    {
        foreach (var sign in Renderers) sign.Enabled = unit.model!.IsDrawn;
    }

    static async Task<(string Name, StateLook? Look)> Find(Utility effect)
    {
        var looks = await AddressableTools.LoadAssetAsync<StateLooks>("StateLooks.asset", ReleaseMode.DontRelease);
        var look = looks?.looks.GetValueOrDefault(effect.Command);
        return (effect.State == UtilityState.Negative && look?.lowered is { Length: > 0 } lowered ? lowered : look?.name ?? "", look);
    }

    /// <summary>Shows the visual effect that stays on the unit until the status effect ends. Does nothing if the status effect has already ended.</summary>
    async Task ShowLasting(Utility effect, string name, StateLook? look)
    {
        var key = GetTemplateName(effect.Preset.effect, name, "");
        var shown = await Create(key);
        if (shown is null) return;
        // The status effect may have ended while the player saw its start.
        var isOver = effectCounts.GetValueOrDefault(effect.Command) == 0 || lastingEffects.ContainsKey(effect.Command);
        if (isOver || look is { once: true } && IsCrowded(key))
        {
            shown.ActiveSelf = false;
            if (!isOver) waitingEffects[effect.Command] = effect;
            return;
        }
        lastingEffects[effect.Command] = (key, shown);
        unit.model!.SetEffectTransform(Parser.ToEnum(effect.Preset.effectPoint, look?.at ?? BodyParts.Hip), shown.Transform, isParent: true);
        unit.model.DrawnChanged -= FollowModel;
        unit.model.DrawnChanged += FollowModel;
    }

    /// <summary>Shows visual effects that were left out because the unit had too many. Called when one of the others has ended.</summary>
    async Task ShowLeftOut()
    {
        foreach (var effect in waitingEffects.Values.ToArray())
        {
            var (name, look) = await Find(effect);
            if (waitingEffects.Remove(effect.Command)) await ShowLasting(effect, name, look);
        }
    }

    bool IsCrowded(string key) => lastingEffects.Count >= MaxLastingEffects || lastingEffects.Values.Any(other => other.Key == key);

    /// <summary>
    /// Shows the visual effect and plays the sound for the start of a status effect. If several status effects start together, they are shown one after the
    /// other, and equal ones only once.
    /// </summary>
    async Task Start(Utility effect, string name, StateLook? look)
    {
        var key = GetTemplateName(effect.Preset.startEffect, name, "Start");
        if (key != "")
        {
            var beginning = MathF.Max(nextStartTime, Clock.Time);
            if (beginning - Clock.Time > MaxWaitSeconds || startTimes.TryGetValue(key, out var last) && beginning - last < StartEffectSeconds) return;
            (startTimes[key], nextStartTime) = (beginning, beginning + StartEffectDelay);
            await MainThread.Until(() => Clock.Time >= beginning);
            await ShowOnce(key, effect.Preset.startEffectPoint, isFollowing: true);
        }
        AudioController.Instance?.PlaySE(effect.Preset.startSound != "" ? effect.Preset.startSound : look?.sound ?? "").Forget();
    }

    static string GetTemplateName(string own, string name, string part) => own != "" ? own : name != "" ? $"{name}{part}.prefab" : "";

    async Task ShowOnce(string key, string point, bool isFollowing)
    {
        if (await Create(key) is not { } shown) return;
        unit.model!.SetEffectTransform(Parser.ToEnum(point, BodyParts.Hip), shown.Transform, isFollowing);
        Tools.SetParticleLiftTime(shown, MaxEffectSeconds);
    }

    /// <summary>True while no visual effects may appear: during a close-up, because they would cover the faces, and while the unit is hidden.</summary>
    bool IsHidden
        => Impact.IsStrongHitShown || Core.GetSystem<BattleCameraSystem>() is { IsCloseUp: true } || unit.model is { IsDrawn: false, CharacterGameObject.IsDestroyed: false };

    async Task<SceneObject?> Create(string key)
    {
        if (key == "") return null;
        await ObjectPooling.RegisterParticle(key, 1);
        await MainThread.Until(() => !IsHidden);
        return unit.Appearance.SceneObject.OrNull() is { ActiveInHierarchy: true } ? ObjectPooling.CreateParticle(key) : null;
    }
}
