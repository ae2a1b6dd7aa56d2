using System.Collections;
using Kelto.BattleScene;

namespace Kelto;

// Shows what the game logic has recorded during a turn.
public sealed partial class BattleManager
{
    public partial void RunUtilityActing(List<UtilityActing> list)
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

    public partial void RunDeadActing(List<Character> defeated) => defeated.ForEach(static unit =>
    {
        unit.Appearance.DiedActing();
        Core.GetSystem<ActionLineSystem>()?.OnCharacterDeath(unit);
    });

    /// <summary>Shows or hides the visual effect that marks units without morale.</summary>
    public void UpdateAllCharacterStatesEffect()
    {
        foreach (var unit in Fight.Characters.GetAllCharacter()) unit.model?.EnableStateEffect(unit.UnyongState == UnyongState.Frustration);
    }

    /// <summary>
    /// Adds the enemies and the terrain that effects have summoned, and shows how they appear. The routine ends when all new enemies have appeared.
    /// </summary>
    public IEnumerator ShowSummons()
    {
        var summons = new List<Character>();
        yield return WaitFor(Come());
        yield return Enter(summons);

        async Task Come()
        {
            await Fight.AddSummons();
            ThrowIfLeft();
            summons.AddRange(Fight.Characters.GetAllCharacter().FindAll(static unit => unit.model is null));
            await new CharacterFactory().CreateModel(summons, isSeen: false);
            Core.GetSystem<ActionLineSystem>()!.OnArrived();
        }
    }

    /// <summary>Shows how new units appear, each from a circle on the ground. The routine ends when all units have appeared.</summary>
    public IEnumerator Enter(List<Character> summons)
    {
        const string circle = "Summon.prefab";
        if (summons.Count == 0 || battleSceneData is null) yield break;
        yield return WaitFor(ObjectPooling.RegisterParticle(circle, summons.Count));
        yield return Core.GetSystem<BattleCameraSystem>()!.StartSummonMovement(summons, Appear);

        static IEnumerator Appear(Character unit)
        {
            var shown = ObjectPooling.CreateParticle(circle);
            shown?.Transform.Position = unit.Position;
            Tools.SetParticleLiftTime(shown, 1.1f);
            AudioController.Instance?.PlaySE("draw_gather").Forget();
            return unit.Appearance.Appear();
        }
    }

    /// <summary>Shows a story during the battle, at normal speed. The routine ends with the story.</summary>
    /// <param name="plot">ID of the story.</param>
    public IEnumerator ShowStory(int plot)
    {
        // Wait for the end of the current story. A second story would be skipped.
        yield return Wait.Until(static () => !TalkSingletonManager.Instance!.IsTalking);
        var isStoryOver = false;
        GameTime.SetTimeScale(1);
        TalkSingletonManager.Instance!.PlayPlot(plot, () => isStoryOver = true, false).Forget();
        yield return Wait.Until(() => isStoryOver);
        GameTime.SetTimeScale(GameTime.CurrentTimeScaleRecord);
    }

    /// <summary>Shows the banner at the start of a wave. It contains the number of the wave if the battle has several waves.</summary>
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
