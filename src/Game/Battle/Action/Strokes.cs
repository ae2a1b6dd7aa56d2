namespace Kelto.BattleScene;

/// <summary>How somebody's hits look and sound: by her weapon, in the colour of her element, of which something flies off.</summary>
public sealed class Strokes(Character owner)
{
    public const string SkillMark = "WeaponSkillMark.prefab", Parry = "Parry.prefab", Omen = "UltimateOmen.prefab";

    /// <summary>How far a trace on the ground reaches out from under whoever was struck.</summary>
    const float TraceWidth = 0.55f;

    /// <summary>So much of a weapon before its tip, and beyond it, is seen in its swing, and for so long.</summary>
    const float TrailLength = 0.75f, TrailExcess = 0.25f, TrailTime = 0.16f;

    /// <summary>A great blow reaches farther than its weapon, and its arc stands in the air while time stands still, so narrow that it hides nobody.</summary>
    const float GreatExcess = 0.9f, GreatLength = 0.4f, GreatTime = 0.34f;

    readonly List<TrailRenderer> trails = [];
    SceneObject? plain, skill, critical, ultimate;

    /// <summary>On each whom an ultimate strikes.</summary>
    SceneObject? underUltimate;

    AudioClip? sound, criticalSound, burst;

    /// <summary>The sound of the weapon in the air.</summary>
    public AudioClip? Swing { get; private set; }

    /// <summary>So long before a blow one hears it coming: what is heavy needs its time.</summary>
    public float SwingTime => IsHeavy ? 0.27f : 0.1f;

    /// <summary>What she throws: her weapon, of which there are always more, in the light of her element, or that light alone.</summary>
    public SceneObject? Thrown { get; private set; }

    /// <summary>From now on one sees the way that her weapon takes.</summary>
    public void BeginSwing(bool isGreat)
    {
        foreach (var trail in trails.Where(static trail => trail != null))
        {
            var length = LengthOf(trail.Object);
            trail.Reach = isGreat ? new(length + GreatExcess - GreatLength, length + GreatExcess) : new(MathF.Max(length - TrailLength, 0), length + TrailExcess);
            (trail.Lifetime, trail.IsEmitting) = (isGreat ? GreatTime : TrailTime, true);
        }
    }

    public void EndSwing() => trails.ForEach(static trail => trail.OrNull()?.IsEmitting = false);

    /// <summary>From where to where she reaches with what she strikes with.</summary>
    public (Vector3 Hilt, Vector3 Tip) Blade
    {
        get
        {
            var model = owner.model!;
            if ((model.RightWeaponGameObject ?? model.LeftWeaponGameObject).OrNull() is { Transform: var hilt } weapon)
                return (hilt.Position, hilt.ToWorld(Vector3.UnitZ * LengthOf(weapon)));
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
        var heard = Heard();
        (plain, skill) = await Tools.WhenAll(LoadEffect($"Hit{kind}.prefab"), LoadEffect($"Hit{kind}Skill.prefab", 1.15f));
        (critical, ultimate) = await Tools.WhenAll(LoadEffect($"Hit{kind}Critical.prefab", 1.2f), LoadUltimate());
        underUltimate = await LoadEffect($"Hit{kind}Skill.prefab", 0);
        if (owner.WeaponType == WeaponType.Throw) Thrown = await LoadMissile();
        (sound, criticalSound) = await Tools.WhenAll(LoadSound($"hit_{heard}"), LoadSound($"critical_{heard}"));
        Swing = await LoadSound($"swing_{heard}");
        burst = await LoadSound(OfElement("burst"));
        UltimateSounds = await Task.WhenAll(LoadSound("ultimate_blow"), LoadSound(OfElement("great")));
        await Task.WhenAll(ObjectPooling.RegisterParticle(SkillMark, 1), ObjectPooling.RegisterParticle(Parry, 1), ObjectPooling.RegisterParticle(Omen, 1));
        if (Trace is { } trace) await ObjectPooling.RegisterParticle(trace, 1);
        if (owner.WeaponType != WeaponType.Throw) await LoadTrails();
    }

    public SceneObject? EffectOf(DamageAction hit, bool isSkill) => owner.IsUseUlt ? underUltimate : hit.isCri ? critical : isSkill ? skill : plain;

    /// <summary>Of an ultimate, on whom it is meant for. It rises from the ground round her.</summary>
    public SceneObject? UltimateEffect => ultimate;

    public SceneObject? CriticalEffect => critical;

    public AudioClip? SoundOf(DamageAction hit) => hit.isCri ? criticalSound : sound;

    /// <summary>The ground below an ultimate, and all that it throws up.</summary>
    public AudioClip?[] UltimateSounds { get; private set; } = [];

    /// <summary>The ground under somebody feels that an ultimate is about to fall.</summary>
    public void Warn(CharacterModel target)
    {
        AudioController.Instance?.PlaySE("omen", target.Transform.Position).Forget();
        if (ObjectPooling.CreateParticle(Omen) is not { } omen) return;
        omen.Transform.Position = target.Transform.Position;
        foreach (var system in omen.GetAllBelow<ParticleSystem>()) system.StartColor = Color ?? Engine.Color.White;
        Tools.SetParticleLiftTime(omen, 1);
    }

    /// <summary>Lets one hear what flies off a hit, and leaves something of her element on the ground where somebody was struck, or breaks it.</summary>
    public void Mark(CharacterModel struck)
    {
        AudioController.Instance?.PlaySE(burst, struck.Transform.Position);
        if (Trace is null || ObjectPooling.CreateParticle(Trace) is not { } trace) return;
        (trace.Transform.Position, trace.Transform.Rotation) = (struck.Transform.Position, Angles.ToRotation(new Vector3(0, Chance.Between(0, 360), 0)));
        trace.GetBelow<Projector>()!.OrthographicSize = struck.ColliderScale + TraceWidth;
        Tools.SetParticleLiftTime(trace, trace.GetBelow<ParticleSystem>()!.Duration);
    }

    async Task LoadTrails()
    {
        var look = await AddressableTools.LoadAssetAsync<Material>("swing.mat");
        foreach (var weapon in (SceneObject?[])[owner.model?.RightWeaponGameObject, owner.model?.LeftWeaponGameObject])
        {
            if (weapon is null) continue;
            var trail = weapon.GetOrAdd<TrailRenderer>();
            (trail.SharedMaterial, trail.Color) = (look, Color ?? Engine.Color.White);
            trails.Add(trail);
        }
    }

    static float LengthOf(SceneObject weapon) => weapon.GetBelow<ModelRenderer>()?.Mesh?.Bounds.Max.Z ?? 0;

    /// <summary>That of her element.</summary>
    Color? Color => ConfigTools.BattleRouteConfig.anotherConfig.An_HitColors.TryGetValue(owner.FiveElements, out var color) ? color : null;

    string? Trace
        => IsHeavy && owner.FiveElements != FiveElements.Earth ? "TraceHeavy.prefab" : owner.FiveElements != FiveElements.Null ? $"Trace{owner.FiveElements}.prefab" : null;

    bool IsHeavy => owner.WeaponType is WeaponType.Heavy or WeaponType.HorsePython;

    /// <summary>What she strikes with, as the ear tells it: who carries no weapon has claws, sleeves or her own weight.</summary>
    string Heard() => (owner.WeaponType, owner.CharacterType) switch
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

    string OfElement(string sound) => owner.FiveElements == FiveElements.Null ? "" : $"{sound}_{owner.FiveElements}".ToLowerInvariant();

    static Task<AudioClip?> LoadSound(string key) => AddressableTools.LoadAssetAsync<AudioClip>(key);

    /// <summary>Hers alone, in its own colours, or else that of all who have none.</summary>
    async Task<SceneObject?> LoadUltimate()
        => await AddressableTools.LoadAssetAsync<SceneObject>(owner.UltimateSkillHitEffect) ?? await LoadEffect("UltimateHit.prefab", 0);

    async Task<SceneObject?> LoadMissile()
    {
        if (await AddressableTools.LoadAssetAsync<SceneObject>("Missile.prefab") is not { } template) return null;
        var missile = template.Copy(ObjectPooling.GetPoolParent().Object).Get<Missile>()!;
        missile.Object.ActiveSelf = false;
        if (Color is { } color) missile.Color = color;
        if ((owner.model?.RightWeaponGameObject ?? owner.model?.LeftWeaponGameObject).OrNull() is { } weapon) missile.Carry(weapon);
        ObjectPooling.RegisterObject(missile.Object, 1);
        return missile.Object;
    }

    /// <summary>A template of her own, which has her colour.</summary>
    /// <param name="force">How large her element is in it. Beside an ultimate it is not seen.</param>
    async Task<SceneObject?> LoadEffect(string key, float force = 1)
    {
        if (await AddressableTools.LoadAssetAsync<SceneObject>(key) is not { } template) return null;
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
