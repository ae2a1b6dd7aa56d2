using System.Collections;

namespace Kelto.BattleScene;

// What is seen of her: her model and her signs on the screen. The rules never wait for any of it, and work without.
public sealed partial class Character
{
    /// <summary>The share of her health below which a hit hurts badly.</summary>
    const float WeakHp = 0.3f;

    const float DissolveTime = 2.5f;

    bool isHpChanged;
    Routine? staggering, leaving;

    public CharacterModel? model { get; set; }

    /// <summary>How she moves in her attacks.</summary>
    public IMovement? Movement { get; set; }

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
        if (isHpChanged) hpObject.OrNull()?.UpdateHpFillAmount(HpProportion, 1);
        isHpChanged = false;
    }

    public void SetCharacterRangeVisible(bool isVisible) => RangeObject.OrNull()?.ActiveSelf = isVisible;

    /// <summary>Lets her speak, or say something else where she has no line for the occasion. Foes have none.</summary>
    public void Say(TalkLineState state, TalkLineState? otherwise = null)
    {
        if (Faction != Faction.Sabrel || Core.GetSystem<BattleTalkSystem>() is not { } voices) return;
        if (!voices.PlayVoice(PresetID, state, false) && otherwise is { } second) voices.PlayVoice(PresetID, second, false);
    }

    /// <summary>Shows a hit on her.</summary>
    /// <param name="isFollow">Whether the effect stays with her.</param>
    /// <param name="isCounter">It is the answer to her own attack, for which time holds its breath.</param>
    public void OnHurt(SceneObject? hurtEffectRes, AudioClip? hurtSound, BodyParts hurtPosition,
        bool isMiss, bool playAnimation, bool isFollow, bool isCri, bool isCounter)
    {
        if (isMiss || model is null) return;
        if (playAnimation) Play(Stagger(), ref staggering);
        model.ShowEffect(hurtEffectRes, hurtPosition, isFollow);
        AudioController.Instance?.PlaySE(hurtSound);
        var isWeak = HpProportion <= WeakHp;
        Say(isWeak ? TalkLineState.Injured : TalkLineState.OnHurt, isWeak ? TalkLineState.OnHurt : TalkLineState.Injured);
        Core.GetSystem<BattleCameraSystem>()?.StartCameraShake(isCri, 0);
        if (isCounter) SlowMotion();
    }

    /// <summary>Nearly stops the battle, which then finds back to its speed.</summary>
    public static void SlowMotion()
    {
        if (BattleManager.GetInstance() is { } battle) battle.StartRoutine(Hold());

        static IEnumerator Hold()
        {
            const float slowest = 0.05f;
            const int steps = 16;
            try
            {
                GameTime.SetTimeScale(slowest);
                yield return Wait.Seconds(0.003f);
                for (var step = 1; step <= steps; step++)
                {
                    GameTime.SetTimeScale(float.Lerp(slowest, GameTime.CurrentTimeScaleRecord, (float)step / steps));
                    yield return null;
                }
            }
            finally
            {
                GameTime.SetTimeScale(GameTime.CurrentTimeScaleRecord);
            }
        }
    }

    /// <summary>Shows how she leaves the field, once: on her own feet, or for good.</summary>
    public void DiedActing()
    {
        if (model is null || leaving is not null) return;
        hpObject.OrNull()?.Object.Destroy();
        SetCharacterRangeVisible(false);
        model.HideEffectsUponDeath();
        Play(Leave(), ref leaving);
    }

    /// <summary>Takes all that is seen of her out of the scene.</summary>
    public void ReleaseModel()
    {
        staggering?.Stop();
        leaving?.Stop();
        hpObject.OrNull()?.Object.Destroy();
        if (model is null) return;
        model.phantom.OrNull()?.Destroy();
        model.CharacterGameObject.Destroy();
        model = null;
    }

    IEnumerator Stagger()
    {
        var state = Movement?.SetBeatenType(this, model!.Transform.Position) ?? 0;
        yield return Wait.Seconds(state);
        if (!IsDead) Movement?.SetStandType(this, model!.Transform.Position, false);
    }

    IEnumerator Leave()
    {
        model!.PlayAnimation("Exit");
        Say(DeadState == DeadState.Injury ? TalkLineState.Retreat : TalkLineState.Dead);
        yield return Wait.Seconds(Movement?.GetAnimatorStateLength("Exit") ?? 0);
        if (Faction == Faction.Monster && BattleManager.GetInstance()!.MonsterDieShader is { } ash)
        {
            model.FaceTransform?.Object.ActiveSelf = false;
            yield return model.Dissolve(ash, DissolveTime);
        }
        model.Destroy();
    }

    void Play(IEnumerator steps, ref Routine? routine)
    {
        routine?.Stop();
        routine = BattleManager.GetInstance()?.StartRoutine(steps);
    }
}
