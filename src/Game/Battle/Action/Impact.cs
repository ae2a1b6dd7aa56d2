using System.Collections;

namespace Kelto.BattleScene;

/// <summary>Gives a blow its weight: time all but stands still for a moment, and the picture shakes.</summary>
static class Impact
{
    const string Tag = "_HitSlowMotion";
    const float Stillness = 0.05f, RecoveryTime = 0.09f;

    /// <summary>So much longer time stands still for a critical blow, and where two blows meet.</summary>
    const float CriticalTime = 0.05f, MeetingTime = 0.03f;

    /// <summary>What a picture of two faces needs to be understood. One sees the blow go on in it, far slower.</summary>
    const float GreatStillness = 0.3f, GreatPace = 0.18f, StrokeTime = 0.07f;

    /// <summary>The last foe begins to fall so slowly.</summary>
    const float FallPace = 0.5f, LongestFall = 2.6f;

    static Routine? faces;

    /// <summary>Whose pain the picture is about.</summary>
    static Character? shown;

    /// <summary>One sees nothing but a great blow, or how the last foe falls.</summary>
    public static bool IsGreat => faces is { IsRunning: true };

    /// <param name="isAnswer">Two blows meet.</param>
    public static void Show(Character struck, bool isCri, bool isAnswer)
    {
        var (force, striker) = (ForceOn(struck), struck.Fight.nowActionCharacter);
        Core.GetSystem<BattleCameraSystem>()?.StartCameraShake(isCri, force);
        // Whoever feels an answer is thrown back from where she looks.
        if (striker?.model is { } other && struck.model is { } model)
            model.CharacterGameObject.Get<Presence>()?.Push(striker == struck ? model.Transform.Position + model.Transform.Forward : other.Transform.Position, force);
        // Whoever else feels the same blow must not cut its picture short.
        if (IsGreat && (struck == shown || !IsWon(struck))) return;
        Routines.StopAll(Tag);
        var isMet = isAnswer || striker == struck;
        if (striker is not null && (IsWon(struck) || !isMet && (isCri || striker.IsUseUlt || IsLast(struck))))
            (shown, faces) = (struck, Routines.Start(Faces(striker, struck, isMet), Tag));
        else Routines.Start(SlowMotion(StillnessOf(striker?.WeaponType) * force + (isCri ? CriticalTime : 0) + (isAnswer ? MeetingTime : 0)), Tag);
    }

    /// <summary>Whoever has seen enough goes on at the usual pace.</summary>
    public static void End() => Routines.StopAll(Tag);

    /// <summary>Nobody of hers is left after this blow.</summary>
    static bool IsLast(Character struck) => struck.IsDead && !struck.Fight.Characters.AliveList.Exists(unit => unit.Faction == struck.Faction);

    /// <summary>With this blow, the last of its attack, the player has won.</summary>
    public static bool IsWon(Character struck) => struck.Faction == Faction.Monster && IsLast(struck) && BattleManager.GetInstance() is { IsDecided: true }
        && struck.Fight.Rules.roundAction.attackActions is [.., var last] && (struck == last.underer || struck == last.attacker);

    /// <summary>As long as time stands still one sees the faces of both and what the blow has done, but no panels.</summary>
    /// <param name="isMet">Whoever is struck has attacked herself, and one sees her alone.</param>
    static IEnumerator Faces(Character striker, Character struck, bool isMet)
    {
        var (eyes, panels) = (Core.GetSystem<BattleCameraSystem>(), BattleManager.GetInstance()?.Object.Child("UICamera"));
        // In an ultimate it is there already.
        if (!isMet) eyes?.CutNearer(striker, struck);
        var isClose = !isMet && (eyes is { IsClose: true } || eyes?.CutToFaces(striker, striker.model!.Transform.Position, struck) == true);
        var winner = IsWon(struck) ? struck.Fight.Rules.roundAction.LastFighter(Faction.Sabrel) : null;
        if (winner is not null && !isClose) eyes?.FollowFall(winner, struck);
        isClose |= winner is not null && eyes is not null;
        // In an ultimate it is night already.
        var night = striker.IsUseUlt ? null : Nightfall.Flash(striker.Appearance.Movement?.Strokes.CriticalEffect, struck);
        try
        {
            if (isClose) panels?.ActiveSelf = false;
            yield return isClose ? SlowMotion(GreatStillness, StrokeTime, GreatPace) : SlowMotion(StillnessOf(striker.WeaponType) + CriticalTime);
            night.OrNull()?.Lift();
            if (winner is not null && isClose) yield return Fall(winner, struck, eyes!, panels);
        }
        finally
        {
            night.OrNull()?.Lift();
            if (isClose)
            {
                eyes!.CutBack();
                panels.OrNull()?.ActiveSelf = true;
            }
        }
    }

    /// <summary>Until nothing is left of her and the battle is ready for its end.</summary>
    static IEnumerator Fall(Character winner, Character fallen, BattleCameraSystem eyes, SceneObject? panels)
    {
        try
        {
            for (var time = 0f; time < LongestFall && (IsSeen() || BattleManager.GetInstance() is { currentState: not GameOverBattleState }); time += Clock.Delta)
            {
                GameTime.SetTimeScale(float.Lerp(FallPace, 1, MathF.Min(time, 1)) * GameTime.CurrentTimeScaleRecord);
                // An ultimate that ends meanwhile would show the field again.
                panels.OrNull()?.ActiveSelf = false;
                eyes.FollowFall(winner, fallen);
                yield return null;
            }
        }
        finally
        {
            GameTime.SetTimeScale(BattleManager.GetInstance() is null ? 1 : GameTime.CurrentTimeScaleRecord);
        }

        bool IsSeen() => fallen.model is { CharacterGameObject: { IsDestroyed: false, ActiveSelf: true } };
    }

    /// <summary>Iron is heard long, and daggers must not stop twice.</summary>
    static float StillnessOf(WeaponType? weapon) => weapon switch
    {
        WeaponType.Heavy or WeaponType.HorsePython => 0.12f,
        WeaponType.Throw => 0.08f,
        WeaponType.Small => 0.035f,
        _ => 0.08f,
    };

    /// <summary>From 0.6 for a scratch to 1.6 for what takes half her health at once.</summary>
    public static float ForceOn(Character struck)
    {
        var damage = HitsOn(struck).Select(static hit => hit.damage).DefaultIfEmpty().Max();
        return 0.6f + Math.Clamp(2f * damage / struck.GetMaxHp(), 0, 1);
    }

    /// <summary>A critical blow or an ultimate throws everybody off her feet but a chief.</summary>
    public static bool IsGreatOn(Character struck)
        => !struck.IsBoss && (struck.Fight.nowActionCharacter is { IsUseUlt: true } striker && striker != struck || HitsOn(struck).Any(static hit => hit.isCri));

    static IEnumerable<DamageAction> HitsOn(Character struck)
        => struck.Fight.Rules.roundAction.attackActions.SelectMany(static action => action.damageActions).Where(hit => hit.underer == struck);

    /// <summary>As long for those who let the battle run faster.</summary>
    /// <param name="delay">Until then the stroke is written.</param>
    /// <param name="slowest">The pace until then.</param>
    static IEnumerator SlowMotion(float seconds, float delay = 0, float slowest = Stillness)
    {
        try
        {
            for (var time = -delay; time < seconds + RecoveryTime; time += Clock.UnscaledDelta)
            {
                var pace = time < 0 ? 1 : float.Lerp(slowest, 1, Math.Clamp((time - seconds) / RecoveryTime, 0, 1));
                GameTime.SetTimeScale(pace * GameTime.CurrentTimeScaleRecord);
                yield return null;
            }
        }
        finally
        {
            GameTime.SetTimeScale(BattleManager.GetInstance() is null ? 1 : GameTime.CurrentTimeScaleRecord);
        }
    }
}
