namespace Kelto.BattleScene;

/// <summary>
/// Shows dust, and plays sounds and ground effects, when a unit steps or lands. The animations contain events for these moments. Units of iron, stone or wood
/// also shake the camera when they land.
/// </summary>
static class Footsteps
{
    const string LandDust = "LandDust.prefab", RunDust = "RunDust.prefab", Furrow = "KnockBack.prefab";
    const float AirborneHeight = 0.3f;

    /// <summary>Strength of the camera shake when a unit of iron, stone or wood lands, as a factor. The shake after a normal hit has the strength 1.</summary>
    const float LandingShake = 0.45f;

    public static async Task Follow(Character unit)
    {
        var model = unit.model!;
        // A unit of iron, stone or wood has a heavy sound when it lands, and shakes the camera. A unit with a heavy weapon only has the sound.
        var isMassive = unit.Asset?.madeOf is "iron" or "stone" or "wood";
        var sounds = await LoadSounds(isMassive || unit.WeaponType == WeaponType.Heavy);
        // If the player has left the battle during the load, effects that are created now would stay in the next scene.
        if (!model.CharacterGameObject.Exists()) return;
        await Task.WhenAll([ObjectPooling.RegisterParticle(LandDust, 2), ObjectPooling.RegisterParticle(RunDust, 2), ObjectPooling.RegisterParticle(Furrow, 1),
            .. unit.Fight.Terrain.AllBattleEvent().Select(static effect => effect.Preset.startEffect).Where(static key => key != "").Select(static key => ObjectPooling.RegisterParticle(key, 1))]);
        if (Scenes.Find<PlaceSounds>()?.step is { } ground) sounds["step"] = ground;
        model.Animator?.MarkerReached = mark =>
        {
            var position = model.Transform.Position;
            // During a knockback, the animation can contain a landing while the unit is still in the air. Ignore it then.
            if (position.Y > unit.Fight.Terrain.GetHeight(position) + AirborneHeight) return;
            if (mark is "land" or "fall")
            {
                if (isMassive) Core.GetSystem<BattleCameraSystem>()?.StartCameraShake(isCri: false, LandingShake);
                // Show no dust in the victory animation. The unit hops several times, and the dust would hide it.
                if (!model.IsPlayingAnimation("Victory")) Show(unit, LandDust);
                ShowGroundEffect(unit);
            }
            else if (mark == "step") Show(unit, RunDust);
            else if (mark == "slide") ShowFurrow(unit);
            if (mark == "land") AudioController.Instance?.PlaySE(sounds["step"], position);
            AudioController.Instance?.PlaySE(sounds.GetValueOrDefault(mark), position);
        };
    }

    /// <summary>Shows the track that the heels of a sliding unit leave in the ground.</summary>
    public static void ShowFurrow(Character unit) => Show(unit, Furrow, isFollowing: true);

    /// <summary>Plays the effect and the sound of the ground under a unit, for example a splash if the unit is in water.</summary>
    public static void ShowGroundEffect(Character unit)
    {
        var position = unit.model!.Transform.Position;
        if (unit.Fight.Terrain.EffectsAt(position).FirstOrDefault(static effect => effect.Preset.startEffect != "")?.Preset is not { } ground) return;
        var groundEffect = ObjectPooling.CreateParticle(ground.startEffect);
        groundEffect?.Transform.Position = position;
        Tools.SetParticleLiftTime(groundEffect, 1);
        AudioController.Instance?.PlaySE(ground.startSound, position).Forget();
    }

    static void Show(Character unit, string effect, bool isFollowing = false)
    {
        var dust = ObjectPooling.CreateParticle(effect);
        unit.model!.SetEffectTransform(BodyParts.Bottom, dust?.Transform, isFollowing);
        // At a low frame rate, the feet are still in the air when the animation event for the landing is raised.
        if (!isFollowing && dust?.Transform is { } place) place.Position = place.Position with { Y = unit.Fight.Terrain.GetHeight(place.Position) };
        Tools.SetParticleLiftTime(dust, isFollowing ? 0.45f : 0.1f);
    }

    /// <summary>
    /// Loads the sounds for steps and landings. The key is the name of the animation event at which the sound is played. A sound is null if its file does not
    /// exist.
    /// </summary>
    static async Task<Dictionary<string, AudioClip?>> LoadSounds(bool isHeavy)
    {
        (string Mark, string Sound)[] all = [("land", isHeavy ? "land_heavy" : "land"), ("step", "step_stone"), ("leap", "leap"), ("slide", "skid"), ("fall", "tumble")];
        var clips = await Task.WhenAll(all.Select(static one => AddressableTools.LoadAssetAsync<AudioClip>(one.Sound)));
        return all.Zip(clips).ToDictionary(static one => one.First.Mark, static one => one.Second);
    }
}
