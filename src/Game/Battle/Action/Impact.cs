using System.Collections;

namespace Kelto.BattleScene;

/// <summary>Gives a blow its weight: time all but stands still for a moment, and the picture shakes.</summary>
static class Impact
{
    const string Tag = "_HitSlowMotion";
    const float Stillness = 0.05f, RecoveryTime = 0.12f;

    /// <param name="isAnswer">Two blows meet.</param>
    public static void Show(bool isCri, bool isAnswer)
    {
        Core.GetSystem<BattleCameraSystem>()?.StartCameraShake(isCri, 0);
        var isHeavy = BattleManager.GetInstance()?.Fight.nowActionCharacter?.WeaponType is WeaponType.Heavy or WeaponType.HorsePython;
        Routines.StopAll(Tag);
        Routines.Start(SlowMotion(0.02f + (isHeavy ? 0.05f : 0) + (isCri ? 0.05f : 0) + (isAnswer ? 0.03f : 0)), Tag);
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
