using System.Collections;
using Kelto.BattleScene;
using Kelto.Networking;

namespace Kelto;

// Runs the steps (states) of a battle, one after the other. Fight contains the game logic and decides what happens. The states call it and show the results.
public sealed partial class BattleManager
{
    /// <summary>Opacity of the black overlay before the player's units appear, as a fraction (0 to 1).</summary>
    public const float OpeningDarkness = 0.8f;

    /// <summary>Maximum number of state changes in one frame. Several states can follow each other in one frame if they have nothing to show.</summary>
    const int MaxStatesPerFrame = 8;

    public IBattleState? currentState { get; private set; }

    public partial bool IsAnimating => currentState is OpeningState or CharacterActingState or FormationBattleState;

    public partial bool IsChoosing => currentState is ClickEnemyBattleState;

    public partial bool IsPlanning => currentState is ClickEnemyBattleState or ClickFallAreaBattleState or ClickUltimataSkillState or UltimateSkillCheckState;

    public partial bool IsOver => currentState is GameOverBattleState;

    /// <summary>True once all systems of the battle are loaded and its first state has begun.</summary>
    public bool IsInitDone { get; private set; }

    /// <summary>True if the player has won the battle. False until the battle has ended.</summary>
    public bool IsVictory { get; private set; }

    /// <summary>False before the battle starts, and while a story is displayed.</summary>
    bool IsInProgress => IsInitDone && TalkSingletonManager.Instance is not { IsTalking: true };

    /// <summary>Builds and starts the battle that <see cref="GameManager.battleData"/> describes.</summary>
    public async Task InitSystem()
    {
        var game = GameManager.GetInstance()!;
        Fight = new Fight(Data.Seed) { EnterMode = game.EnterMode, Team = game.pvpBattleData.myTeamIndex };
        if (!await new BattleBuilder(this).Build())
        {
            ShowLoadError();
            return;
        }
        BindButtons();
        game.SetCameraSetting();
        game.InitGameOverCallBack();
        GameTime.CurrentTimeScaleRecord = game.UserConfig!.battleSpeed;
        GameTime.SetTimeScale(GameTime.CurrentTimeScaleRecord);
        Core.GetUI<StartUI>()!.FadeOut(0, OpeningDarkness, 0, null);
        ChangeState(new TalkState());
        IsInitDone = true;
    }

    /// <summary>Waits for a task that the battle needs. If the task fails, the player sees an error message and returns to the title screen.</summary>
    public IEnumerator WaitFor(Task work)
    {
        yield return Wait.Until(() => work.IsCompleted);
        if (work.Exception is not { InnerException: { } fault }) yield break;
        Log.Error(fault);
        ShowLoadError();
    }

    public void ChangeState(IBattleState state)
    {
        currentState?.ExitState();
        currentState = state;
        state.OnEnterState();
    }

    /// <summary>Ends the turn of the current unit.</summary>
    public void RoundOver() => ChangeState(new RoundOverState());

    public partial void CancelRoundAction() => ChangeState(new ClickEnemyBattleState());

    protected override void OnUpdate()
    {
        if (!IsInProgress) return;
        currentState!.OnUpdate();
        for (var passed = 0; passed < MaxStatesPerFrame && currentState.IsOver && After(currentState) is { } next; passed++) ChangeState(next);
    }

    /// <summary>
    /// Move the camera before the panels are updated. Health bars and other icons are displayed above the units, so their positions depend on the camera.
    /// </summary>
    protected override void OnLateUpdate()
    {
        Core.GetSystem<BattleCameraSystem>()?.Update();
        if (!IsInProgress) return;
        Core.GetUI<HpUI>()?.Update();
        Core.GetUI<DamageTextUI>()?.Update();
        Core.GetUI<FunctionUI>()?.Update();
        Core.GetUI<ActionLineUI>()?.Update();
        Core.GetUI<ManualControlUI>()?.Update();
    }

    protected override void OnDestroyed()
    {
        battleSceneData?.Destory();
        battleSceneData = null;
        // Restore normal speed. The player may have left during a hit stop, or at triple speed.
        GameTime.SetTimeScale(GameTime.CurrentTimeScaleRecord = 1);
        base.OnDestroyed();
    }

    /// <summary>Ends a battle that cannot be built. After an error message, the player returns to the title.</summary>
    void ShowLoadError()
    {
        battleSceneData = null;
        Dialogs.OpenDialog1Button(Tools.GetSystemText(SystemText.ErrorMessage), Tools.GetSystemText(SystemText.Error_RepairCondition), static () => UserNetwork.Relogin());
    }
}
