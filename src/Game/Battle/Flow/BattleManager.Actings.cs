using System.Collections;
using Kelto.BattleScene;

namespace Kelto;

// What the records of a turn tell is shown here.
public sealed partial class BattleManager
{
    public void RunUtilityActing(List<UtilityActing> list)
    {
        foreach (var acting in list)
            switch (acting.type)
            {
                case UtilityActing.UtilityActingType.acting: acting.utility?.Acting(acting.character); break;
                case UtilityActing.UtilityActingType.buffAdd: acting.utility?.ActingOnBuffAdd(acting.character); break;
                case UtilityActing.UtilityActingType.buffRemove: acting.utility?.ActingOnBuffRemove(acting.character); break;
                case UtilityActing.UtilityActingType.UnyongFrustration: Core.GetUI<GetUtilityUI>()?.AddFrustration(acting.character); break;
            }
        Core.GetUI<GetUtilityUI>()?.ShowImageAllCharacter(0, true);
        ExecuteHpFillAmountUpdate();
    }

    public void RunDeadActing(List<Character> fallen) => fallen.ForEach(static unit => unit.Appearance.DiedActing());

    /// <summary>Brings all bars up to date with what has been seen.</summary>
    public void ExecuteHpFillAmountUpdate()
    {
        foreach (var unit in Fight.Characters.GetAllCharacter()) unit.Appearance.ExecuteHpFillAmountUpdate();
    }

    /// <summary>Lets everybody who has lost heart be seen as that.</summary>
    public void UpdateAllCharacterStatesEffect()
    {
        foreach (var unit in Fight.Characters.GetAllCharacter()) unit.model?.EnableStateEffect(unit.UnyongState == UnyongState.Frustration);
    }

    /// <summary>Foes and terrain come that effects have called up.</summary>
    public IEnumerator Arrive()
    {
        var newcomers = new List<Character>();
        yield return Need(Come());
        yield return Enter(newcomers);

        async Task Come()
        {
            await Fight.Arrive();
            EndIfLeft();
            newcomers.AddRange(Fight.Characters.GetAllCharacter().FindAll(static unit => unit.model is null));
            await new CharacterFactory().Embody(newcomers, isSeen: false);
            Core.GetSystem<ActionLineSystem>()!.OnArrived();
        }
    }

    /// <summary>Shows how some come who have not been seen so far, each out of a circle on the ground.</summary>
    public IEnumerator Enter(List<Character> newcomers)
    {
        const string circle = "Summon.prefab";
        if (newcomers.Count == 0 || battleSceneData is null) yield break;
        yield return Need(ObjectPooling.RegisterParticle(circle, newcomers.Count));
        yield return Core.GetSystem<BattleCameraSystem>()!.StartSummonMovement(newcomers, ShowCalled);

        static void ShowCalled(Character unit)
        {
            var shown = ObjectPooling.CreateParticle(circle);
            shown?.Transform.Position = unit.Position;
            Tools.SetParticleLiftTime(shown, 1.1f);
            AudioController.Instance?.PlaySE("draw_gather").Forget();
        }
    }

    /// <summary>Tells a story over the battle, whose speed is not for reading.</summary>
    public IEnumerator Tell(int plot)
    {
        // Of two stories at once, the second would not be told.
        yield return Wait.Until(static () => !TalkSingletonManager.Instance!.IsTalking);
        var isTold = false;
        GameTime.SetTimeScale(1);
        TalkSingletonManager.Instance!.PlayPlot(plot, () => isTold = true, false).Forget();
        yield return Wait.Until(() => isTold);
        GameTime.SetTimeScale(GameTime.CurrentTimeScaleRecord);
    }

    /// <summary>Shows the great sign, and which wave it is if there are several.</summary>
    public void AnnounceWave()
    {
        var (sign, commands) = (Core.GetUI<StartUI>()!, Core.GetUI<FunctionUI>()!);
        var waves = Array.FindAll(Data.BattleWaves, static wave => wave.BattleID != 0);
        var text = $"WAVE {Array.IndexOf(waves, Data.currentBattleWave) + 1}/{waves.Length}";
        AudioController.Instance?.PlaySE(Fight.IsPVP ? battleAudioConfig.BattleStartSE_PVP : battleAudioConfig.BattleStartSE);
        sign.ShowStartSpine();
        sign.SetWaveText(text);
        sign.SetWaveTextVisibility(waves.Length > 1);
        commands.SetWaveText(text);
        commands.SetWaveTextVisibility(waves.Length > 1);
    }

    public void PlayBattleBGM() => AudioController.Instance?.PlayBGM(bgm, false, 0);
}
