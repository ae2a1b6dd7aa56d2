using System.Collections;

namespace Kelto.BattleScene;

/// <summary>How somebody leaves the field: a unit of the player limps off, a spirit lets go and blows away as ash.</summary>
static class Farewell
{
    const string Ash = "FoeDeath.prefab";
    const float DissolveTime = 0.9f, AshTime = 1.6f;

    static Shader? shader;

    /// <summary>Fetches what is seen of it, so that nobody stands about who has fallen.</summary>
    public static async Task Load()
    {
        await ObjectPooling.RegisterParticle(Ash, 1);
        shader = await AddressableTools.LoadAssetAsync<Shader>("Character_DissolveDie.shader", ReleaseMode.DontRelease);
    }

    public static void Play(Character unit)
    {
        if (unit.model is null) return;
        unit.Appearance.hpObject.OrNull()?.Object.ActiveSelf = false;
        unit.model.HideEffectsUponDeath();
        // The camera no longer minds her, so she would stay as it has left her.
        unit.model.IsFaded = false;
        Routines.Start(Leave(unit, unit.model));
    }

    static IEnumerator Leave(Character unit, CharacterModel model)
    {
        try
        {
            model.PlayAnimation("Exit");
            unit.Appearance.Speak(unit.DeadState == DeadState.Injury ? TalkLineState.Retreat : TalkLineState.Dead, "end");
            var length = model.Animator?.LengthOf("Exit") ?? 0;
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
            if (model.CharacterGameObject != null) model.Destroy();
        }
    }

    static IEnumerator Dissolve(CharacterModel model)
    {
        var ash = ObjectPooling.CreateParticle(Ash);
        ash?.Transform.Position = model.GetEffectPosition(BodyParts.Hip);
        Tools.SetParticleLiftTime(ash, AshTime);
        AudioController.Instance?.PlaySE("moan", model.Transform.Position).Forget();

        Material[] materials = [.. model.CharacterGameObject.GetAllBelow<ModelRenderer>().Select(static part => part.Material).OfType<Material>()];
        if (shader is not null)
            foreach (var material in materials) material.Shader = shader;
        for (var time = 0f; time < DissolveTime; time += Clock.Delta)
        {
            foreach (var material in materials) material.Set("_DissolveValue", 1 - time / DissolveTime);
            yield return null;
        }
    }
}
