using System.Collections;

namespace Kelto.BattleScene;

/// <summary>Plays how a defeated unit leaves the battle: a companion limps away, an enemy dissolves into ash.</summary>
static class DefeatAnimation
{
    const string Ash = "FoeDeath.prefab";
    const float DissolveSeconds = 0.9f, AshSeconds = 1.6f;

    static Shader? shader;

    /// <summary>Loads the ash and the shader in advance, so that a defeated enemy dissolves without delay.</summary>
    public static async Task Load()
    {
        await ObjectPooling.RegisterParticle(Ash, 1);
        shader = await AddressableTools.LoadAssetAsync<Shader>("Character_DissolveDie.shader", ReleaseMode.DontRelease);
    }

    public static void Play(Character unit)
    {
        if (unit.model is null) return;
        unit.Appearance.HealthBar.OrNull()?.ActiveSelf = false;
        unit.model.HideEffectsUponDeath();
        // The camera may have made the unit transparent. Make it visible again, because the camera does not do this for defeated units.
        unit.model.IsFaded = false;
        Routines.Start(Leave(unit, unit.model));
    }

    static IEnumerator Leave(Character unit, CharacterModel model)
    {
        try
        {
            model.PlayAnimation("Exit");
            unit.Appearance.Speak(unit.DeadState == DeadState.Injury ? TalkLineState.Retreat : TalkLineState.Dead, "end");
            var length = model.Animator?.GetLength("Exit") ?? 0;
            if (unit.Faction != Faction.Monster)
            {
                yield return Wait.Seconds(length - CharacterModel.FadeSeconds);
                model.IsFaded = true;
                yield return Wait.Seconds(CharacterModel.FadeSeconds);
                yield break;
            }
            yield return Wait.Seconds(length * 0.6f);
            yield return Dissolve(model);
        }
        finally
        {
            if (model.CharacterGameObject.Exists()) model.Destroy();
        }
    }

    static IEnumerator Dissolve(CharacterModel model)
    {
        var ash = ObjectPooling.CreateParticle(Ash);
        ash?.Transform.Position = model.GetEffectPosition(BodyParts.Hip);
        Tools.SetParticleLiftTime(ash, AshSeconds);
        AudioController.Instance?.PlaySE("moan", model.Transform.Position).Forget();

        Material[] materials = [.. model.CharacterGameObject.GetAllBelow<ModelRenderer>().Select(static part => part.Material).OfType<Material>()];
        if (shader is not null)
            foreach (var material in materials) material.Shader = shader;
        for (var time = 0f; time < DissolveSeconds; time += Clock.Delta)
        {
            foreach (var material in materials) material.Set("_DissolveValue", 1 - time / DissolveSeconds);
            yield return null;
        }
    }
}
