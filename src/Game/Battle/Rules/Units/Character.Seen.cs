using System.Collections;

namespace Kelto.BattleScene;

// What is seen of her: her model and her signs on the screen. The rules never wait for any of it, and work without.
public sealed partial class Character
{
    const float LongestEffect = 5;

    bool hasChanged;
    Routine? hurt;

    public CharacterModel? model { get; set; }

    /// <summary>How she moves in her attacks.</summary>
    public IMovement? Movement { get; set; }

    /// <summary>The picture that opens before her ultimate.</summary>
    public SceneObject? UltimateSkillCut { get; set; }

    /// <summary>What is seen of the effects that work on her.</summary>
    public StateDisplay States => field ??= new StateDisplay(this);

    /// <summary>Her bar overhead, and her place on the line of turns.</summary>
    public HpObject? hpObject { get; set; }

    /// <inheritdoc cref="hpObject"/>
    public ActionSquare? actionSquare { get; set; }

    /// <summary>The mark on the ground round her.</summary>
    public SceneObject? RangeObject { get; set; }

    /// <summary>Her attack is being shown.</summary>
    public bool IsActing { get; set; }

    /// <summary>It is only being tried where she would stand.</summary>
    public bool IsPrediction { get; private set; }

    public SceneObject? SceneObject => model?.CharacterGameObject;

    public Vector3 PhantonPosition => model?.phantom.OrNull()?.Transform.Position ?? Position;

    public void SetPrediction(bool isPrediction) => IsPrediction = isPrediction;

    /// <summary>Where she would stand, while that is only being tried; else where she stands.</summary>
    public Vector3 TryGetPhantonPosition() => IsPrediction ? PhantonPosition : Position;

    /// <summary>Brings her bar up to date, once what has changed it is seen.</summary>
    public void ExecuteHpFillAmountUpdate()
    {
        if (hasChanged) ShowVitals();
        hasChanged = false;
    }

    public void SetCharacterRangeVisible(bool isVisible) => RangeObject.OrNull()?.ActiveSelf = isVisible;

    /// <summary>Shows a hit on her.</summary>
    /// <param name="isFollow">Whether the effect goes along with her.</param>
    public void OnHurt(SceneObject? hurtEffectRes, AudioClip? hurtSound, BodyParts hurtPosition,
        bool isMiss, bool playAnimation, bool isFollow, bool isCri, bool isCounter)
    {
        if (isMiss || model is null) return;
        if (playAnimation)
        {
            hurt?.Stop();
            hurt = Routines.Start(Flinch());
        }
        var effect = ObjectPooling.CreateParticle(hurtEffectRes);
        model.SetEffectTransform(hurtPosition, effect?.Transform, isFollow);
        Tools.SetParticleLiftTime(effect, LongestEffect);
        AudioController.Instance?.PlaySE(hurtSound, model.Transform.Position);
        AudioController.Instance?.PlaySE($"struck_{Asset?.madeOf}", model.Transform.Position).Forget();
        Speak(HpProportion > 0.3f ? TalkLineState.OnHurt : TalkLineState.Injured, "hurt");
        Impact.Show(this, isCri, isCounter);
    }

    /// <summary>Lets her say something, or a foe, who has no words, cry out.</summary>
    public void Speak(TalkLineState moment, string cry)
    {
        if (Core.GetSystem<BattleTalkSystem>()?.PlayVoice(PresetID, moment, false) == false && Asset?.voice is { Length: > 0 } voice && model is not null)
            AudioController.Instance?.PlaySE($"{voice}_{cry}", model.Transform.Position).Forget();
    }

    /// <summary>Shows how she comes, who has not been seen so far.</summary>
    public IEnumerator Appear()
    {
        model?.EnabledRenderer(true);
        model?.PlayAnimation("Start");
        yield return Wait.Seconds(Movement?.GetAnimatorStateLength("Start") ?? 0);
        Movement?.SetStandType(this, Position, false);
    }

    /// <summary>Shows how she leaves the field.</summary>
    public void DiedActing()
    {
        hurt?.Stop();
        Farewell.Play(this);
        Core.GetSystem<ActionLineSystem>()?.OnCharacterDeath(this);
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

    IEnumerator Flinch()
    {
        yield return Wait.Seconds(Movement?.SetBeatenType(this, model!.Transform.Position) ?? 0);
        Movement?.SetStandType(this, model!.Transform.Position, false);
    }
}
