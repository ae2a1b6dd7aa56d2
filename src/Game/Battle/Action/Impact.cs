using System.Collections;

namespace Kelto.BattleScene;

/// <summary>Gives a blow its weight: time all but stands still for a moment, and the picture shakes.</summary>
static class Impact
{
    const string Tag = "_HitSlowMotion";
    const float Stillness = 0.05f, RecoveryTime = 0.12f;

    /// <param name="isAnswer">Two blows meet.</param>
    public static void Show(Character struck, bool isCri, bool isAnswer)
    {
        Core.GetSystem<BattleCameraSystem>()?.StartCameraShake(isCri, ForceOn(struck));
        var isHeavy = BattleManager.GetInstance()?.Fight.nowActionCharacter?.WeaponType is WeaponType.Heavy or WeaponType.HorsePython;
        Routines.StopAll(Tag);
        Routines.Start(SlowMotion(0.02f + (isHeavy ? 0.05f : 0) + (isCri ? 0.05f : 0) + (isAnswer ? 0.03f : 0)), Tag);
    }

    /// <summary>From 0.6 for a scratch to 1.6 for what takes half her health at once.</summary>
    static float ForceOn(Character struck)
    {
        var damage = struck.Fight.Rules.roundAction.attackActions.SelectMany(static action => action.damageActions)
            .Where(hit => hit.underer == struck).Select(static hit => hit.damage).DefaultIfEmpty().Max();
        return 0.6f + Math.Clamp(2f * damage / struck.GetMaxHp(), 0, 1);
    }

    /// <summary>As long for those who let the battle run faster.</summary>
    static IEnumerator SlowMotion(float seconds)
    {
        try
        {
            for (var time = 0f; time < seconds + RecoveryTime; time += Clock.UnscaledDelta)
            {
                GameTime.SetTimeScale(float.Lerp(Stillness, 1, Math.Clamp((time - seconds) / RecoveryTime, 0, 1)) * GameTime.CurrentTimeScaleRecord);
                yield return null;
            }
        }
        finally
        {
            GameTime.SetTimeScale(BattleManager.GetInstance() is null ? 1 : GameTime.CurrentTimeScaleRecord);
        }
    }
}
