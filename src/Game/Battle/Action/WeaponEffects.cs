namespace Kelto.BattleScene;

/// <summary>Visual effects and sounds for the hits of one unit. They depend on its weapon and its element.</summary>
public sealed class WeaponEffects(Character owner)
{
    public const string SkillMark = "WeaponSkillMark.prefab", Parry = "Parry.prefab", Omen = "UltimateOmen.prefab";

    /// <summary>A hit leaves a mark on the ground under the target. The mark extends beyond the target by this distance, in world units.</summary>
    const float GroundMarkMargin = 0.55f;

    /// <summary>
    /// A moving weapon leaves a bright trail. The trail begins <c>TrailLength</c> before the tip of the weapon and ends <c>TrailExcess</c> beyond the tip, in
    /// world units.
    /// </summary>
    const float TrailLength = 0.75f, TrailExcess = 0.25f;

    /// <summary>A moving weapon leaves a bright trail. Each part of the trail disappears after this time, in seconds.</summary>
    const float TrailSeconds = 0.16f;

    /// <summary>
    /// Trail of the weapon at a strong hit. It ends <c>StrongTrailExcess</c> beyond the tip and is <c>StrongTrailLength</c> wide, in world units. Each part
    /// disappears after <c>StrongTrailSeconds</c>. The trail is narrow, so that it hides no unit during the slow motion.
    /// </summary>
    const float StrongTrailExcess = 0.9f, StrongTrailLength = 0.4f, StrongTrailSeconds = 0.34f;

    readonly List<TrailRenderer> trails = [];
    SceneObject? normal, skill, critical, ultimate;

    /// <summary>Hit effect for all targets of an ultimate except the one that the player has selected; null if it could not be loaded.</summary>
    SceneObject? secondaryUltimateHit;

    AudioClip? sound, criticalHitSound, elementSound;

    /// <summary>Sound of the weapon as it moves through the air; null if there is none.</summary>
    public AudioClip? SwingSound { get; private set; }

    /// <summary>Time between the sound of the moving weapon and the hit, in seconds. Heavy weapons are slower.</summary>
    public float SwingTime => IsHeavy ? 0.27f : 0.1f;

    /// <summary>
    /// The projectile of a throwing weapon: a copy of the weapon with a light in the colour of the unit's element. If the unit holds no weapon, the projectile
    /// is only the light. Null for other weapons.
    /// </summary>
    public SceneObject? Projectile { get; private set; }

    /// <summary>Lets the weapon leave a bright trail while it moves.</summary>
    /// <param name="isStrong">True if the strike contains a critical hit or belongs to an ultimate.</param>
    public void StartTrail(bool isStrong)
    {
        foreach (var trail in trails.Where(static trail => trail.Exists()))
        {
            var length = GetLength(trail.Object);
            trail.Reach = isStrong ? new(length + StrongTrailExcess - StrongTrailLength, length + StrongTrailExcess) : new(MathF.Max(length - TrailLength, 0), length + TrailExcess);
            (trail.Lifetime, trail.IsEmitting) = (isStrong ? StrongTrailSeconds : TrailSeconds, true);
        }
    }

    public void StopTrail() => trails.ForEach(static trail => trail.OrNull()?.IsEmitting = false);

    /// <summary>Positions of the hilt and the tip of the weapon. If the unit has no weapon, both are at the unit's hip.</summary>
    public (Vector3 Hilt, Vector3 Tip) Blade
    {
        get
        {
            var model = owner.model!;
            if ((model.RightWeaponGameObject ?? model.LeftWeaponGameObject).OrNull() is { Transform: var hilt } weapon)
                return (hilt.Position, hilt.ToWorld(Vector3.UnitZ * GetLength(weapon)));
            var middle = model.GetEffectPosition(BodyParts.Hip);
            return (middle, middle);
        }
    }

    public async Task Load()
    {
        var kind = owner.WeaponType switch
        {
            WeaponType.Pole => "Pole",
            WeaponType.Heavy or WeaponType.HorsePython => "Heavy",
            WeaponType.Small => "Small",
            WeaponType.Throw => "Throw",
            _ => "Short",
        };
        var soundName = WeaponSound();
        (normal, skill) = await Tools.WhenAll(LoadEffect($"Hit{kind}.prefab"), LoadEffect($"Hit{kind}Skill.prefab", 1.15f));
        (critical, ultimate) = await Tools.WhenAll(LoadEffect($"Hit{kind}Critical.prefab", 1.2f), LoadUltimate());
        secondaryUltimateHit = await LoadEffect($"Hit{kind}Skill.prefab", 0);
        if (owner.WeaponType == WeaponType.Throw) Projectile = await LoadMissile();
        (sound, criticalHitSound) = await Tools.WhenAll(LoadSound($"hit_{soundName}"), LoadSound($"critical_{soundName}"));
        SwingSound = await LoadSound($"swing_{soundName}");
        elementSound = await LoadSound(ElementSound("burst"));
        UltimateSounds = await Task.WhenAll(LoadSound("ultimate_blow"), LoadSound(ElementSound("great")));
        if (IsOwnerGone) return;
        string?[] particles = [SkillMark, Parry, Omen, GroundMark];
        await Task.WhenAll(particles.OfType<string>().Select(static key => ObjectPooling.RegisterParticle(key, 1)));
        if (owner.WeaponType != WeaponType.Throw) await LoadTrails();
    }

    public SceneObject? GetHitEffect(DamageAction hit, bool isSkill) => owner.IsUseUlt ? secondaryUltimateHit : hit.isCri ? critical : isSkill ? skill : normal;

    /// <summary>Hit effect for the selected target of an ultimate; null if it could not be loaded.</summary>
    public SceneObject? UltimateEffect => ultimate;

    public SceneObject? CriticalEffect => critical;

    public AudioClip? GetHitSound(DamageAction hit) => hit.isCri ? criticalHitSound : sound;

    /// <summary>Sounds that an ultimate plays when it hits: one for the impact on the ground, and one for the unit's element.</summary>
    public AudioClip?[] UltimateSounds { get; private set; } = [];

    /// <summary>Shows a mark on the ground under the target, just before an ultimate hits it.</summary>
    public void Warn(CharacterModel target)
    {
        AudioController.Instance?.PlaySE("omen", target.Transform.Position).Forget();
        if (ObjectPooling.CreateParticle(Omen) is not { } omen) return;
        omen.Transform.Position = target.Transform.Position;
        foreach (var system in omen.GetAllBelow<ParticleSystem>()) system.StartColor = Color ?? Engine.Color.White;
        Tools.SetParticleLiftTime(omen, 1);
    }

    /// <summary>After a hit, plays the sound of the attacker's element and leaves a mark on the ground under the target.</summary>
    public void ShowGroundMark(CharacterModel target)
    {
        AudioController.Instance?.PlaySE(elementSound, target.Transform.Position);
        if (GroundMark is null || ObjectPooling.CreateParticle(GroundMark) is not { } trace) return;
        (trace.Transform.Position, trace.Transform.Rotation) = (target.Transform.Position, Angles.ToRotation(new Vector3(0, Chance.Between(0, 360), 0)));
        trace.GetBelow<Projector>()!.OrthographicSize = target.ColliderScale + GroundMarkMargin;
        Tools.SetParticleLiftTime(trace, trace.GetBelow<ParticleSystem>()!.Duration);
    }

    async Task LoadTrails()
    {
        var material = await AddressableTools.LoadAssetAsync<Material>("swing.mat");
        foreach (var weapon in (SceneObject?[])[owner.model?.RightWeaponGameObject, owner.model?.LeftWeaponGameObject])
        {
            if (weapon is null) continue;
            var trail = weapon.GetOrAdd<TrailRenderer>();
            (trail.SharedMaterial, trail.Color) = (material, Color ?? Engine.Color.White);
            trails.Add(trail);
        }
    }

    static float GetLength(SceneObject weapon) => weapon.GetBelow<ModelRenderer>()?.Mesh?.Bounds.Max.Z ?? 0;

    /// <summary>Colour of the unit's element; null if the unit has no element.</summary>
    Color? Color => ConfigTools.BattleRouteConfig.anotherConfig.An_HitColors.TryGetValue(owner.FiveElements, out var color) ? color : null;

    /// <summary>True if the player has left the battle during a load. Effects that are created after that would stay in the next scene.</summary>
    bool IsOwnerGone => !owner.Appearance.SceneObject.Exists();

    string? GroundMark
        => IsHeavy && owner.FiveElements != FiveElements.Earth ? "TraceHeavy.prefab" : owner.FiveElements != FiveElements.Null ? $"Trace{owner.FiveElements}.prefab" : null;

    bool IsHeavy => owner.WeaponType is WeaponType.Heavy or WeaponType.HorsePython;

    /// <summary>
    /// Returns the part of a sound file's name that stands for the weapon, such as "spear". Creatures and ghosts have their own sounds, whatever their weapon
    /// is.
    /// </summary>
    string WeaponSound() => (owner.WeaponType, owner.CharacterType) switch
    {
        (_, CharacterType.Creature) => "claw",
        (_, CharacterType.Ghost) => "sleeve",
        (WeaponType.Heavy or WeaponType.HorsePython, CharacterType.Blade or CharacterType.Sword) => "great",
        (WeaponType.Heavy or WeaponType.HorsePython, _) => "hammer",
        (_, CharacterType.Cudgel) => "staff",
        (WeaponType.Pole, _) => "spear",
        (WeaponType.Small, _) => "dagger",
        (WeaponType.Throw, _) => "disc",
        _ => "sword",
    };

    string ElementSound(string sound) => owner.FiveElements == FiveElements.Null ? "" : $"{sound}_{owner.FiveElements}".ToLowerInvariant();

    static Task<AudioClip?> LoadSound(string key) => AddressableTools.LoadAssetAsync<AudioClip>(key);

    /// <summary>
    /// Loads the visual effect for the hits of the unit's ultimate. If the unit has no effect of its own, loads the common one in the colour of the unit's
    /// element.
    /// </summary>
    async Task<SceneObject?> LoadUltimate()
        => await AddressableTools.LoadAssetAsync<SceneObject>(owner.UltimateSkillHitEffect) ?? await LoadEffect("UltimateHit.prefab", 0);

    async Task<SceneObject?> LoadMissile()
    {
        if (await AddressableTools.LoadAssetAsync<SceneObject>("Missile.prefab") is not { } template || IsOwnerGone) return null;
        var missile = template.Copy(ObjectPooling.GetPoolParent().Object).Get<Missile>()!;
        missile.Object.ActiveSelf = false;
        if (Color is { } color) missile.Color = color;
        if ((owner.model?.RightWeaponGameObject ?? owner.model?.LeftWeaponGameObject).OrNull() is { } weapon) missile.SetWeapon(weapon);
        ObjectPooling.RegisterObject(missile.Object, 1);
        return missile.Object;
    }

    /// <summary>Loads a copy of an effect in the colour of the unit's element. Returns null if the effect does not exist.</summary>
    /// <param name="force">
    /// The effect also contains particles for the element, such as sparks for fire. This is their scale, as a factor; 0 for no such particles.
    /// </param>
    async Task<SceneObject?> LoadEffect(string key, float force = 1)
    {
        if (await AddressableTools.LoadAssetAsync<SceneObject>(key) is not { } template || IsOwnerGone) return null;
        var own = template.Copy(ObjectPooling.GetPoolParent().Object);
        own.ActiveSelf = false;
        if (Color is { } color)
            foreach (var system in own.GetAllBelow<ParticleSystem>()) system.StartColor = color;
        if (owner.FiveElements != FiveElements.Null && force > 0)
            (await AddressableTools.LoadAssetAsync<SceneObject>($"Element{owner.FiveElements}.prefab"))?.Copy(own).Transform.LocalScale *= force;
        ObjectPooling.RegisterParticle(own, 1);
        return own;
    }
}
