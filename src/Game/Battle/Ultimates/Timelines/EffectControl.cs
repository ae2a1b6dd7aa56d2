using Kelto.UltimateSkill;

namespace Kelto;

/// <summary>Timeline track that shows visual effects on the unit that plays the timeline.</summary>
public sealed class EffectControlTrack : TimelineTrack;

/// <summary>Part of a timeline in which a visual effect is shown. By default, it lasts as long as the particles of the effect.</summary>
public sealed class EffectControlClip : TemplateClip<EffectControlBehaviour>
{
    public override float NaturalLength => template.effect?.GetBelow<ParticleSystem>()?.Duration ?? float.PositiveInfinity;
}

/// <summary>Shows a visual effect on the unit that plays the timeline.</summary>
public sealed class EffectControlBehaviour : TimelineBehaviour
{
    /// <summary>The part of the unit to which the effect is attached: the whole unit, or the marker with this name.</summary>
    public enum Parent { environment_Effect, loc_E_Blood, loc_E_Body, loc_E_Bottom, loc_E_Foot_L, loc_E_Foot_R, loc_E_Hand_L, loc_E_Hand_R, loc_E_Head }

    [Authored] public Parent parent;
    [Authored] public SceneObject? effect;
    [Authored] public int layer, randomSeed;
    [Authored] public Vector3 offsetPosition;
    [Authored] public bool isStay, isControlRandomSeed;

    SceneObject? playEffect;

    protected override void OnPlay()
    {
        if (effect is null) return;
        var position = parent == Parent.environment_Effect ? Owner : Tools.FindPart(Owner, $"{parent}");
        playEffect = Effect.Create(effect, position, Owner, layer, offsetPosition, isStay, randomSeed, isControlRandomSeed, effectActive: true);
    }

    protected override void OnPause() => playEffect.OrNull()?.Destroy();

    protected override void OnStopped() => Effect.Destroy();
}
