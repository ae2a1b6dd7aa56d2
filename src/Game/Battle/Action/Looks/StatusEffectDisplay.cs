namespace Kelto.BattleScene;

/// <summary>
/// Shows the status effects of a unit. Each can have a start effect, a lasting effect, and an end effect. The start effect is shown again each time the status
/// effect acts.
/// </summary>
public sealed class StatusEffectDisplay(Character unit)
{
    const float MaxEffectSeconds = 5;

    /// <summary>Minimum time before the same start effect is shown again, in seconds.</summary>
    const float StartEffectSeconds = 1;

    /// <summary>Time between two different start effects, in seconds.</summary>
    const float StartEffectDelay = 0.4f;

    /// <summary>Maximum time that a start effect can wait for earlier ones, in seconds. If it had to wait longer, it is not shown.</summary>
    const float MaxWaitSeconds = 2 * StartEffectDelay;

    /// <summary>
    /// Maximum number of lasting effects on one unit. The limit only applies to status effects with <see cref="StateLook.once"/>, such as changes of
    /// attributes.
    /// </summary>
    const int MaxLastingEffects = 2;

    /// <summary>Number of the unit's status effects for each command. Status effects with the same command share one lasting effect.</summary>
    readonly Dictionary<UtilityCommand, int> effectCounts = [];

    readonly Dictionary<UtilityCommand, (string Key, SceneObject Sign)> lastingEffects = [];

    /// <summary>
    /// Status effects whose lasting effect is not shown, because the unit already has too many. They are tried again when another lasting effect ends.
    /// </summary>
    readonly OrderedDictionary<UtilityCommand, Utility> waitingEffects = [];

    /// <summary>Game time at which each start effect was last shown or will be shown, in seconds, by the name of its template.</summary>
    readonly Dictionary<string, float> startTimes = [];

    /// <summary>Earliest game time for the next start effect, in seconds.</summary>
    float nextStartTime;

    /// <summary>The renderers of all lasting effects that are shown on the unit.</summary>
    public List<Renderer> Renderers => [.. lastingEffects.Values.SelectMany(static shown => shown.Sign.GetAllBelow<Renderer>())];

    /// <summary>Shows the start effect again when a status effect acts.</summary>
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

    /// <summary>Removes all lasting effects at once, without end effects and sounds.</summary>
    public void Clear()
    {
        effectCounts.Clear();
        waitingEffects.Clear();
        foreach (var (_, shown) in lastingEffects.Values) Release(shown);
        lastingEffects.Clear();
    }

    /// <summary>Returns a lasting effect to the object pool. Makes its renderers visible again for the next use.</summary>
    static void Release(SceneObject shown)
    {
        if (shown.IsDestroyed) return;
        foreach (var renderer in shown.GetAllBelow<Renderer>()) renderer.Enabled = true;
        shown.ActiveSelf = false;
    }

    /// <summary>Hides the lasting effects while the model is hidden. Otherwise, they would be visible without the unit.</summary>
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

    /// <summary>Shows the effect that stays on the unit while it has the status effect. Does nothing if the status effect has already ended.</summary>
    async Task ShowLasting(Utility effect, string name, StateLook? look)
    {
        var key = GetTemplateName(effect.Preset.effect, name, "");
        var shown = await Create(key);
        if (shown is null) return;
        // The status effect may have ended while the start effect was shown.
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

    /// <summary>Tries to show the lasting effects that were not shown before.</summary>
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
    /// Shows the start effect of a status effect. If several status effects start together, their start effects appear one after the other, and equal ones
    /// appear only once.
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

    /// <summary>True while no effect may appear: during a close-up, because the effect would cover the faces, and while the unit is hidden.</summary>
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
