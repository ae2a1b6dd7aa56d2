using System.Collections;

namespace Kelto.BattleScene;

/// <summary>What is seen and heard of somebody in a battle. It follows the rules, which never wait for it and work without.</summary>
public sealed partial class Appearance
{
    const float LongestEffect = 5;

    // Seconds in which only the blow is heard.
    const float Startled = 0.1f;

    readonly Character unit;
    Routine? hurt;

    public Appearance(Character unit)
    {
        this.unit = unit;
        States = new StateDisplay(unit);
        unit.Moved += place => model?.Transform.Position = place;
        unit.Turned += way => model?.Transform.Rotation = way;
        unit.Carried += Carry;
    }

    public CharacterModel? model { get; set; }

    public SceneObject? SceneObject => model?.CharacterGameObject;

    /// <summary>How she moves in her attacks.</summary>
    public IMovement? Movement { get; set; }

    /// <summary>Her attack is being shown.</summary>
    public bool IsActing { get; set; }

    /// <summary>The picture that opens before her ultimate.</summary>
    public SceneObject? UltimateSkillCut { get; set; }

    /// <summary>What is seen of the effects that work on her.</summary>
    public StateDisplay States { get; }

    /// <summary>Shows a hit on her.</summary>
    /// <param name="isFollow">Whether the effect goes along with her.</param>
    /// <param name="place">Puts the effect elsewhere than at the part of her body.</param>
    public void OnHurt(SceneObject? hurtEffectRes = null, AudioClip? hurtSound = null, BodyParts hurtPosition = BodyParts.Hip,
        bool isMiss = false, bool playAnimation = true, bool isFollow = false, bool isCri = false, bool isCounter = false, Action<Transform>? place = null)
    {
        if (isMiss || model is null) return;
        // The blow that ends her is seen in how she falls.
        if (playAnimation && !model.IsPlayingAnimation("Exit"))
        {
            hurt?.Stop();
            hurt = Routines.Start(Flinch());
        }
        Routines.Start(ShowEffect());
        AudioController.Instance?.PlaySE(hurtSound, model.Transform.Position);
        AudioController.Instance?.PlaySE($"struck_{unit.Asset?.madeOf}", model.Transform.Position).Forget();
        Routines.Start(CryOut());
        Impact.Show(unit, isCri, isCounter);

        // The weapon is only where its blow falls once this frame's movement has been posed.
        IEnumerator ShowEffect()
        {
            yield return null;
            if (model is not { IsDrawn: true } || ObjectPooling.CreateParticle(hurtEffectRes) is not { } effect) yield break;
            if (place is not null) place(effect.Transform);
            else model.SetEffectTransform(hurtPosition, effect.Transform, isFollow);
            Tools.SetParticleLiftTime(effect, LongestEffect);
        }
    }

    /// <summary>Lets her say something, or a foe, who has no words, cry out.</summary>
    public void Speak(TalkLineState moment, string cry)
    {
        if (Core.GetSystem<BattleTalkSystem>()?.PlayVoice(unit, moment, false) == false && unit.Asset?.voice is { Length: > 0 } voice && model is not null)
            AudioController.Instance?.PlaySE($"{voice}_{cry}", model.Transform.Position).Forget();
    }

    /// <summary>Whoever strikes no longer feels the last blow, whose end would lead her out of her own.</summary>
    public void Rally() => hurt?.Stop();

    /// <summary>Shows how she comes, who has not been seen so far.</summary>
    public IEnumerator Appear()
    {
        model?.EnabledRenderer(true);
        model?.PlayAnimation("Start");
        yield return Wait.Seconds(Movement?.GetAnimatorStateLength("Start") ?? 0);
        Movement?.SetStandType(unit, unit.Position, false);
    }

    /// <summary>Shows how she leaves the field.</summary>
    public void DiedActing()
    {
        hurt?.Stop();
        Farewell.Play(unit);
        Core.GetSystem<ActionLineSystem>()?.OnCharacterDeath(unit);
    }

    /// <summary>Takes all that is seen of her out of the scene.</summary>
    public void ReleaseModel()
    {
        hurt?.Stop();
        hpObject.OrNull()?.Object.Destroy();
        if (model is null) return;
        model.phantom.OrNull()?.Destroy();
        model.CharacterGameObject.Destroy();
        model = null;
    }

    void Carry(Vector3 way, float seconds)
    {
        if (model is not null) Tools.MoveBy(model.Transform, way, seconds);
    }

    IEnumerator CryOut()
    {
        yield return Wait.Seconds(Startled);
        // Whoever falls has said her last already.
        if (unit.HpProportion > 0) Speak(unit.HpProportion > 0.3f ? TalkLineState.OnHurt : TalkLineState.Injured, "hurt");
    }

    IEnumerator Flinch()
    {
        yield return Wait.Seconds(Movement?.SetBeatenType(unit, model!.Transform.Position) ?? 0);
        Movement?.SetStandType(unit, model!.Transform.Position, false);
    }
}
