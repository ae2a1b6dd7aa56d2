namespace Kelto.BattleScene;

/// <summary>Dust and sound where somebody's feet touch the ground, as her movements mark it. Water splashes, embers fly, and the ground shakes under bronze and stone.</summary>
static class Footsteps
{
    const string LandDust = "LandDust.prefab", RunDust = "RunDust.prefab", Furrow = "KnockBack.prefab";
    const float Airborne = 0.3f;

    /// <summary>How much the picture shakes when something heavy comes down; 1 is a blow.</summary>
    const float Thud = 0.45f;

    public static async Task Follow(Character unit)
    {
        var model = unit.model!;
        // Who fights with heavy things is heard when she comes down, and who is one is felt.
        var isMassive = unit.Asset?.madeOf is "iron" or "stone" or "wood";
        var sounds = await LoadSounds(isMassive || unit.WeaponType == WeaponType.Heavy);
        await Task.WhenAll([ObjectPooling.RegisterParticle(LandDust, 2), ObjectPooling.RegisterParticle(RunDust, 2), ObjectPooling.RegisterParticle(Furrow, 1),
            .. unit.Fight.Terrain.AllBattleEvent().Select(static effect => effect.Preset.startEffect).Where(static key => key != "").Select(static key => ObjectPooling.RegisterParticle(key, 1))]);
        if (Scenes.Find<PlaceSounds>()?.step is { } ground) sounds["step"] = ground;
        model.Animator?.Marked = mark =>
        {
            var place = model.Transform.Position;
            // Somebody who is thrown back would land later than her movement does.
            if (place.Y > unit.Fight.Terrain.GetHeight(place) + Airborne) return;
            if (mark is "land" or "fall")
            {
                if (isMassive) Core.GetSystem<BattleCameraSystem>()?.StartCameraShake(isCri: false, Thud);
                // Whoever hops for joy would stand in a cloud.
                if (!model.IsPlayingAnimation("Victory")) Show(model, LandDust);
                Stir(unit);
            }
            else if (mark == "step") Show(model, RunDust);
            else if (mark == "slide") Plough(model);
            if (mark == "land") AudioController.Instance?.PlaySE(sounds["step"], place);
            AudioController.Instance?.PlaySE(sounds.GetValueOrDefault(mark), place);
        };
    }

    /// <summary>Her heels plough through the ground.</summary>
    public static void Plough(CharacterModel model) => Show(model, Furrow, isFollowing: true);

    /// <summary>The ground answers to whoever comes down on it.</summary>
    public static void Stir(Character unit)
    {
        var place = unit.model!.Transform.Position;
        if (unit.Fight.Terrain.EffectsAt(place).FirstOrDefault(static effect => effect.Preset.startEffect != "")?.Preset is not { } ground) return;
        var stirred = ObjectPooling.CreateParticle(ground.startEffect);
        stirred?.Transform.Position = place;
        Tools.SetParticleLiftTime(stirred, 1);
        AudioController.Instance?.PlaySE(ground.startSound, place).Forget();
    }

    static void Show(CharacterModel model, string effect, bool isFollowing = false)
    {
        var dust = ObjectPooling.CreateParticle(effect);
        model.SetEffectTransform(BodyParts.Bottom, dust?.Transform, isFollowing);
        Tools.SetParticleLiftTime(dust, isFollowing ? 0.45f : 0.1f);
    }

    /// <summary>What is heard at each mark of her movements.</summary>
    static async Task<Dictionary<string, AudioClip?>> LoadSounds(bool isHeavy)
    {
        (string Mark, string Sound)[] all = [("land", isHeavy ? "land_heavy" : "land"), ("step", "step_stone"), ("leap", "leap"), ("slide", "skid"), ("fall", "tumble")];
        var clips = await Task.WhenAll(all.Select(static one => AddressableTools.LoadAssetAsync<AudioClip>(one.Sound)));
        return all.Zip(clips).ToDictionary(static one => one.First.Mark, static one => one.Second);
    }
}
