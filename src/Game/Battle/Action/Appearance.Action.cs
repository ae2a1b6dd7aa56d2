using System.Collections;

namespace Kelto.BattleScene;

// This part of the class shows how a unit appears, is hit and is defeated.
public sealed partial class Appearance
{
    const float MaxEffectSeconds = 5;

    /// <summary>The target cries out after a hit. This is the delay between the two sounds, in seconds, so that the player hears the hit first.</summary>
    const float CryDelaySeconds = 0.1f;

    Routine? hurt;

    /// <summary>Plays the attack animations of the unit; null until its model is loaded.</summary>
    public IMovement? Movement { get; set; }

    /// <summary>True while the unit's attack animation plays.</summary>
    public bool IsActing { get; set; }

    /// <summary>Template of the short animation that covers the screen before the unit's ultimate; null if the unit has none.</summary>
    public SceneObject? UltimateSkillCut { get; set; }

    /// <summary>Shows the visual effects of the unit's status effects, such as poison.</summary>
    public StatusEffectDisplay States => field ??= new StatusEffectDisplay(unit);

    /// <summary>Shows a hit on the unit: hurt animation, effect, sounds, and a moment of slow motion. Does nothing if the attack has missed.</summary>
    /// <param name="hurtEffectRes">Template of the effect; null for none.</param>
    /// <param name="isFollow">True if the effect moves with the unit.</param>
    /// <param name="placeEffect">Moves the effect to its position. If it is null, the effect appears at <paramref name="hurtPosition"/>.</param>
    public void OnHurt(SceneObject? hurtEffectRes = null, AudioClip? hurtSound = null, BodyParts hurtPosition = BodyParts.Hip,
        bool isMiss = false, bool playAnimation = true, bool isFollow = false, bool isCri = false, bool isCounter = false, Action<Transform>? placeEffect = null)
    {
        if (isMiss || model is null) return;
        // Do not play the hurt animation for a defeated unit. It already plays the animation with which it leaves the battle.
        if (playAnimation && !model.IsPlayingAnimation("Exit"))
        {
            hurt?.Stop();
            hurt = Routines.Start(PlayHurtAnimation());
        }
        Routines.Start(ShowEffect());
        AudioController.Instance?.PlaySE(hurtSound, model.Transform.Position);
        AudioController.Instance?.PlaySE($"struck_{unit.Asset?.madeOf}", model.Transform.Position).Forget();
        Routines.Start(PlayHurtVoice());
        Impact.Show(unit, isCri, isCounter);

        // Wait one frame. The weapon has not reached the target yet, because the animation of this frame is updated later.
        IEnumerator ShowEffect()
        {
            yield return null;
            if (model is not { IsDrawn: true } || ObjectPooling.CreateParticle(hurtEffectRes) is not { } effect) yield break;
            if (placeEffect is not null) placeEffect(effect.Transform);
            else model.SetEffectTransform(hurtPosition, effect.Transform, isFollow);
            Tools.SetParticleLiftTime(effect, MaxEffectSeconds);
        }
    }

    /// <summary>Plays a voice line of the unit. A unit without voice lines, such as an enemy, plays a short cry instead.</summary>
    /// <param name="moment">Selects the voice line, such as one for a victory.</param>
    /// <param name="cry">Last part of the name of the cry's sound file, such as "hurt".</param>
    public void Speak(TalkLineState moment, string cry)
    {
        if (Core.GetSystem<BattleTalkSystem>()?.PlayVoice(unit, moment, false) == false && unit.Asset?.voice is { Length: > 0 } voice && model is not null)
            AudioController.Instance?.PlaySE($"{voice}_{cry}", model.Transform.Position).Forget();
    }

    /// <summary>Stops the hurt animation. Otherwise, the end of that animation would interrupt the unit's own attack.</summary>
    public void StopHurtAnimation() => hurt?.Stop();

    /// <summary>Plays the entrance of a unit that joins the battle.</summary>
    public IEnumerator Appear()
    {
        model?.EnabledRenderer(true);
        model?.PlayAnimation("Start");
        yield return Wait.Seconds(Movement?.GetAnimatorStateLength("Start") ?? 0);
        Movement?.SetStandType(unit, unit.Position, false);
    }

    /// <summary>Plays the animation with which the defeated unit leaves the battle.</summary>
    public void DiedActing()
    {
        hurt?.Stop();
        DefeatAnimation.Play(unit);
    }

    /// <summary>Destroys the unit's model and its health bar.</summary>
    public void ReleaseModel()
    {
        hurt?.Stop();
        HealthBar.OrNull()?.Destroy();
        if (model is null) return;
        model.phantom.OrNull()?.Destroy();
        model.CharacterGameObject.Destroy();
        model = null;
    }

    IEnumerator PlayHurtVoice()
    {
        yield return Wait.Seconds(CryDelaySeconds);
        // Only a living unit cries out after a hit. A defeated unit speaks in the animation with which it leaves the battle.
        if (unit.HpProportion > 0) Speak(unit.HpProportion > 0.3f ? TalkLineState.OnHurt : TalkLineState.Injured, "hurt");
    }

    IEnumerator PlayHurtAnimation()
    {
        yield return Wait.Seconds(Movement?.SetBeatenType(unit, model!.Transform.Position) ?? 0);
        Movement?.SetStandType(unit, model!.Transform.Position, false);
    }
}
